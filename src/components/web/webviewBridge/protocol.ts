import type { JumpAction } from '@/base/jumpAction'
import type { OpenAppRequest } from '@/common/jumps/openInPlatformApp'
import type { ShareInfo, ShareType } from '@/components/share/targets'
import type { SystemInfo } from '@/platform/system'
import type { LocationInfo } from '@/store/modules/life'

/*
 * What web pages inside the app and the app say to each other. A web page posts its requests to the window that holds it,
 * one or a list of which only the first counts; the notices come to its own window as messages.
 */

export type OpenAppData = Omit<OpenAppRequest, 'fail'>

interface Save {
  url: string
  /** Absent: true. */
  toast?: boolean
}

/**
 * What a web page can ask for: the `params` of each `apiType`. To try one: `npm run look -- "pages/webview/index?url=<the app's
 * address>/sample/bridge"`. Only sites of `trustedOrigins.ts` are heard.
 */
export interface RequestParams {
  share: { info?: ShareInfo; type?: ShareType; item?: { type: string } }
  getUserInfo: undefined
  getSystemInfo: undefined
  back: undefined
  /** With `apiName` "saveImage" a picture as a data URL, with "openApp" what openApp takes. */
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
  /** `apiName` names an operation of the bridgeAllowList, `params` is its argument. */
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
  /** Whenever the web page has loaded, and on request. */
  | { type: 'getSystemInfo'; data: SystemInfo & { appInfo: AppInfo } }
  /** The user has authorised a platform, or no longer has. */
  | { type: 'getUserInfo' }
  /** With `permissionModalShow` the web page asks its user, and answers by handlePermissionConfirm or handlePermissionReject. */
  | {
      type: 'location'
      data: { permissionModalShow: boolean; currentPermissionType: string; locationInfo: Partial<LocationInfo> }
    }
