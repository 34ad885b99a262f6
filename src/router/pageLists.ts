import type { PageRoute } from './pageTable'

/** A list of existing routes whose `includes` accepts any text. */
type PageList = readonly PageRoute[] & { includes(route: string): boolean }

/** The pages of the login. If the session expires while one of them is on top, no other login page opens. */
export const loginPages: PageList = [
  'pages/login/index',
  'pages/login/code',
  'pages/login/mobile',
  'pages/login/acc-psd',
  'pages/login/bind-mobile',
  'pages/verification-code/index',
]

/** Pages that are closed after a login, so that the user returns to the page beneath them. */
export const loginOverlayPages: PageList = [...loginPages, 'pages/full-screen/goods']

/** Steps of a login that need its `pendingToken`. Without one, the login page opens instead. */
export const pendingLoginPages: PageList = ['pages/login/bind-mobile', 'pages/login/code']

/** Pages to which users don't return after a login. */
export const loginReturnSkipPages: PageList = [
  ...loginPages,
  'pages/my/set/cancel-account',
  'pages/my/set/cancel-account-reason',
  'pages/my/set/cancel-account-confirmation',
  'pages/my/set/cancel-account-validate',
]

/** Pages that show a web page with a private URL: a payment, or the check of the user's identity. */
export const privateAddressPages: PageList = ['pages/webview/alipay', 'pages/webview/identity-auth']

/**
 * Pages that carry out what the web page inside them requests. So only the app itself may set the URL of that web page.
 */
export const trustingPages: PageList = [...privateAddressPages, 'pages/webview/vov-plus']

/** Pages that are only for users without a mobile number. */
export const mobileUnboundPages: PageList = ['pages/login/bind-mobile']
