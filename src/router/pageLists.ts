import { type PageRoute, pageRows } from './pageTable'

/** Holds only routes that exist, and can be asked about any text. */
type PageList = readonly PageRoute[] & { includes(route: string): boolean }

/** A sign-out by the gateway opens no login page over these. */
export const loginPages: PageList = [
  'pages/login/index',
  'pages/login/code',
  'pages/login/mobile',
  'pages/login/acc-psd',
  'pages/login/bind-mobile',
  'pages/verification-code/index',
]

/** What lies over the page that the user wanted to go on with: closed after a login. */
export const loginOverlayPages: PageList = [...loginPages, 'pages/full-screen/goods']

/** Steps of a login that go on with its token: without one they lead back to the login page. */
export const pendingLoginPages: PageList = ['pages/login/bind-mobile', 'pages/login/code']

/** Nobody wants to return here after a login. */
export const loginReturnSkipPages: PageList = [
  ...loginPages,
  'pages/my/set/cancel-account',
  'pages/my/set/cancel-account-reason',
  'pages/my/set/cancel-account-confirmation',
  'pages/my/set/cancel-account-validate',
]

/** Show a web page whose address is the user's own affair: a payment, or the check of his identity. */
export const privateAddressPages: PageList = ['pages/webview/alipay', 'pages/webview/identity-auth']

/** Do what the web page that they show asks for: only the app itself says which one that is. */
export const trustingPages: PageList = [...privateAddressPages, 'pages/webview/vov-plus']

/** Only for users without a mobile number. */
export const mobileUnboundPages: PageList = ['pages/login/bind-mobile']

const tabPages = Object.keys(pageRows).filter((route) => pageRows[route]?.tab !== undefined)

/** Also for a path with a leading "/" or a query. */
export const isTabBarPage = (path: string): boolean => tabPages.some((route) => path.includes(route))
