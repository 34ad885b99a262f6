import { defineStore, storeToRefs } from 'pinia'
import { getAppCheckConfig } from '@/common/service/homePage'
import { isOn } from '@/common/settings/remoteSetting'
import { storage } from '@/platform/storage'

/**
 * While a flag is true, the pages that read it refer to the user's downline in more neutral
 * words and show less about it.
 */
export interface EmergencyFlags {
  /** For the my tab, the pages about the team, the goods detail page and others. */
  myFlag: boolean
  /** For the pages about income, orders and rankings. */
  orderFlag: boolean
  /** No page reads this yet. */
  notifyFlag: boolean
}

export const useAppStore = defineStore('app', {
  state: () => ({
    /**
     * True when the network has come back after it was lost or missing at the start. Pages watch this
     * to load what has failed.
     */
    networkChange: false,
    /** The Taobao SDK is ready. */
    alibcInit: false,
    /** An app store is reviewing this version. Nothing sets this yet. */
    isReviewStatus: false,
    /** An update of the app is waiting to be installed. The clipboard isn't read meanwhile. */
    isNeedUpdate: false,
    /** This version of the app has been started before. */
    appVersionTb: false,
    emergencyFlags: { myFlag: false, orderFlag: false, notifyFlag: false } as EmergencyFlags,
  }),
  getters: {
    getAlibcInit: (state) => state.alibcInit,
    getMyFlag: (state) => state.emergencyFlags.myFlag,
    getOrderFlag: (state) => state.emergencyFlags.orderFlag,
    getNotifyFlag: (state) => state.emergencyFlags.notifyFlag,
  },
  actions: {
    setAlibcInit(value: boolean) {
      this.alibcInit = value
    },
    setNetworkChange(value: boolean) {
      this.networkChange = value
    },
    setReviewStatus(value: boolean) {
      this.isReviewStatus = value
    },
    setIsNeedUpdate(value: boolean) {
      this.isNeedUpdate = value
    },
    /** Saves the running version and checks whether it has been started before. */
    setAppVersionTb(version: string | number) {
      if (String(storage.get('appVersionTb')) === String(version)) this.appVersionTb = true
      storage.set('appVersionTb', version)
    },
    async fetchAppCheckConfig() {
      const { data } = await getAppCheckConfig()
      if (!data) return
      this.emergencyFlags = {
        myFlag: isOn(data.myFlag),
        orderFlag: isOn(data.orderFlag),
        notifyFlag: isOn(data.notifyFlag),
      }
    },
  },
})

/** Returns the flags as refs. They change as soon as the gateway has responded, even while the page is open. */
export function useEmergencyFlags() {
  const { getMyFlag: myFlag, getOrderFlag: orderFlag, getNotifyFlag: notifyFlag } = storeToRefs(useAppStore())
  return { myFlag, orderFlag, notifyFlag }
}
