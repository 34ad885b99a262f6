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

/** Only for users without a mobile number. */
export const mobileUnboundPages: PageList = ['pages/login/bind-mobile']

/** Here the clipboard is never read, and no icons float over the page. */
export const clipboardExcludePages: PageList = [
  'pages/login/index',
  'pages/login/mobile',
  'pages/verification-code/index',
  'pages/login/bind-mobile',
  'pages/login/code',
  'pages/convert-link/index',
  'pages/my/goods/bill-add',
  'pages/mid-page/editor',
  'pages/life/transfer',
  'pages/my/find-order',
  'pages/webview/native',
  'pages/webview/index',
  'pages/my/team/index',
  'pages/full-screen/update',
  'pages/full-screen/hot-update',
  'pages/goods/share',
  'pages/platform/xy-share',
  'pages/platform/lj-product',
  'pages/moment/index',
  'pages/platform/zmrs',
  'pages/platform/tb-tmgj',
  'pages/platform/tb-tbzb',
  'pages/platform/dy-dyczg',
  'pages/platform/dy-dy1yg',
  'pages/platform/dy-dycs',
  'pages/life/mt-takeout',
  'pages/life/elm',
  'pages/life/mt-hotel',
  'pages/life/travel',
  'pages/life/fz',
]

const tabPages = Object.keys(pageRows).filter((route) => pageRows[route]?.tab !== undefined)

/** Also for a path with a leading "/" or a query. */
export const isTabBarPage = (path: string): boolean => tabPages.some((route) => path.includes(route))
