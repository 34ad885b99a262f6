import type { JumpAction } from '@/base/jumpAction'
import type { OpenAppRequest } from '@/common/jumps/openInPlatformApp'
import type { ShareInfo, ShareType } from '@/components/share/targets'
import type { SystemInfo } from '@/platform/system'
import type { LocationInfo } from '@/store/modules/life'

/*
 * The messages between the app and the web pages inside it. A web page posts a request to its parent window, either
 * alone or in a list, of which only the first one is handled. The app posts notices to the web page's own window.
 */

export type OpenAppData = Omit<OpenAppRequest, 'fail'>

interface Save {
  url: string
  /** Defaults to true. */
  toast?: boolean
}

/**
 * The requests that a web page can send: the `params` of each `apiType`. Only sites in `trustedOrigins.ts` can send
 * them. To try them, run `npm start` and open
 * `<the app's address>/#/pages/webview/index?url=<the app's address>/sample/bridge` in the browser.
 */
export interface RequestParams {
  share: { info?: ShareInfo; type?: ShareType; item?: { type: string } }
  getUserInfo: undefined
  getSystemInfo: undefined
  back: undefined
  /** A picture as a data URL if `apiName` is "saveImage". The same data as for `openApp` if it is "openApp". */
  app: string | OpenAppData
  openApp: OpenAppData
  navPagePath: JumpAction
  saveImage: Save
  saveVideo: Save
  copy: { text: string; successText?: string; toast?: boolean }
  handlePermissionConfirm: undefined
  handlePermissionReject: undefined
  getLocation: undefined
  handleAuthorize: undefined
  dyOpenApp: OpenAppData & { text?: string }
  /** For `uni` and `plus`, `apiName` is the name of a function in `bridgeAllowList`, and `params` is its argument. */
  uni: unknown
  plus: unknown
}

export type WebViewRequest = {
  [Type in keyof RequestParams]: { apiType: Type; apiName?: string; params?: RequestParams[Type] }
}[keyof RequestParams]

export interface AppInfo {
  appStoreChannel: string
  appVersion?: string
  appVersionCode?: number
  appID?: string
  appName?: string
  platform?: string
  appPackageName: string
  deviceId: string
}

export type WebViewNotice =
  /** Sent whenever the web page has loaded, and on request. */
  | { type: 'getSystemInfo'; data: SystemInfo & { appInfo: AppInfo } }
  /** Sent when the user has authorised a shopping platform, or an authorisation has ended. */
  | { type: 'getUserInfo' }
  /**
   * If `permissionModalShow` is true, the web page has to ask the user for the permission, and then send
   * `handlePermissionConfirm` or `handlePermissionReject`.
   */
  | {
      type: 'location'
      data: { permissionModalShow: boolean; currentPermissionType: string; locationInfo: Partial<LocationInfo> }
    }
