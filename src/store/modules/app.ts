import { defineStore, storeToRefs } from 'pinia'
import { getAppCheckConfig } from '@/common/service/homePage'
import { storage } from '@/platform/storage'

/** While a flag is true, the pages that read it name the user's downline in softer words and show less of it. */
export interface EmergencyFlags {
  /** My tab, fans, the goods detail's menu. */
  myFlag: boolean
  /** Income, orders, rankings. */
  orderFlag: boolean
  notifyFlag: boolean
}

export const useAppStore = defineStore('app', {
  state: () => ({
    /** The network is back after it was lost, at the start or later. Pages watch it, and ask again for what they lack. */
    networkChange: false,
    /** The Taobao SDK is ready. */
    alibcInit: false,
    isReviewStatus: false,
    /** An update is waiting; the clipboard isn't read meanwhile. */
    isNeedUpdate: false,
    /** This version of the app has run before. */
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
    /** Notes that this version runs. */
    setAppVersionTb(version: string | number) {
      if (String(storage.get('appVersionTb')) === String(version)) this.appVersionTb = true
      storage.set('appVersionTb', version)
    },
    async fetchAppCheckConfig() {
      const { data } = await getAppCheckConfig()
      if (!data) return
      this.emergencyFlags = { myFlag: !!data.myFlag, orderFlag: !!data.orderFlag, notifyFlag: !!data.notifyFlag }
    },
  },
})

/** The flags for a page or a part of one: they follow the gateway's answer, also while the page is open. */
export function useEmergencyFlags() {
  const { getMyFlag: myFlag, getOrderFlag: orderFlag, getNotifyFlag: notifyFlag } = storeToRefs(useAppStore())
  return { myFlag, orderFlag, notifyFlag }
}
