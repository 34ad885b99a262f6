import { getSystemInfo } from '@/platform/system'
import { useSystemStore } from '@/store/modules/system'
import type { WebViewNotice } from './webviewBridge/protocol'

/** Returns the message that gives a web page information about the phone and the app. */
export function systemNotice(): WebViewNotice {
  const { appStoreChannel, appPackageName, deviceId, ...system } = useSystemStore()
  const appInfo = {
    appStoreChannel,
    appVersion: system.getAppVersion,
    appVersionCode: system.getAppVersionCode,
    appID: system.getAppID,
    appName: system.getAppName,
    platform: system.getPlatform,
    appPackageName,
    deviceId,
  }
  return { type: 'getSystemInfo', data: { ...getSystemInfo(), appInfo } }
}
