import { defineStore } from 'pinia'
import type { SystemInfo } from '@/platform/system'

/** Information about the phone and the installed app. */
export const useSystemStore = defineStore('system', {
  state: () => ({
    systemInfo: {} as Partial<SystemInfo>,
    /** The store or channel that an Android package was built for; "ios" on iPhones. */
    appStoreChannel: '',
    appPackageName: '',
    deviceId: '',
    advertisingId: '',
    advertisingType: '' as '' | 'idfa' | 'oaid',
  }),
  // Other code may rely on these names, so they stay. Most only repeat the state.
  getters: {
    getAppStoreChannel: (state) => state.appStoreChannel,
    getAppVersion: (state) => state.systemInfo.appVersion,
    getAppVersionCode: (state) => state.systemInfo.appVersionCode,
    getAppID: (state) => state.systemInfo.app_id,
    getAppName: (state) => state.systemInfo.app_name,
    getPlatform: (state) => state.systemInfo.platform,
    getAppPackageName: (state) => state.appPackageName,
    getDeviceId: (state) => state.deviceId,
    getAdvertisingId: (state) => state.advertisingId,
    getAdvertisingType: (state) => state.advertisingType,
  },
  actions: {
    setSystemInfoAction(info: SystemInfo) {
      this.systemInfo = info
    },
    setAppStoreChannelAction(channel: string) {
      this.appStoreChannel = channel
    },
    setAppPackageNameAction(name: string) {
      this.appPackageName = name
    },
    setDeviceIdAction(id: string) {
      this.deviceId = id
    },
    setAdvertisingIdAction(ids: { advertisingId?: string; advertisingType?: '' | 'idfa' | 'oaid' }) {
      this.advertisingId = ids.advertisingId || ''
      this.advertisingType = ids.advertisingType || ''
    },
  },
  persist: {
    key: 'systemData',
    paths: ['systemInfo', 'appStoreChannel', 'appPackageName', 'deviceId', 'advertisingId', 'advertisingType'],
  },
})
