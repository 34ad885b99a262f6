import { defineStore } from 'pinia'
import { bus } from '@/base/bus'
import { type CloudDeviceInfo, getBillIssueUserBaseInfo } from '@/common/service/cloudDevices'

/** An official group whose posts the user's groups can follow. The store contains the one that was opened last. */
export interface SourceGroupInfo {
  id?: string | number
  sourceMaterial?: number | string
  isCollect?: boolean | number
}

/** In seconds. A WeChat account has to be online for this long before it may post. */
const requiredOnlineTime = 86_400
let lastRequestId = 0

export const useCloudBillStore = defineStore('cloud-bill', {
  belongsToUser: true,
  state: () => ({
    groupInfo: null as SourceGroupInfo | null,
    /**
     * How the hosted WeChat account logs in: 0 by relay, otherwise by server. Use `isLoginByRelay`, which
     * loads this if necessary.
     */
    cloudBillingLogin: 0,
    /**
     * 1 if follow tasks may have several source groups. Null until it has loaded. Use `hasSeveralSources`,
     * which loads it if necessary.
     */
    oldNewFlag: null as number | null,
    /**
     * The device that all cloud-billing pages use. Null until it has loaded. Without `expiredTime`,
     * the user has no device.
     */
    device: null as CloudDeviceInfo | null,
    /**
     * The time in ms from which the device may post, or 0 if there is no need to wait. Its WeChat has to be
     * online for a day first.
     */
    postsFrom: 0,
  }),
  actions: {
    setGroupInfo(info: SourceGroupInfo | null) {
      this.groupInfo = info
    },
    setCloudBillingLogin(version: number) {
      this.cloudBillingLogin = version
    },
    setOldNewFlag(flag: number | null) {
      this.oldNewFlag = flag
    },
    /** Loads the current state of the device. If that fails, the store keeps the previous one. */
    async loadDevice(): Promise<CloudDeviceInfo> {
      lastRequestId += 1
      const requestId = lastRequestId
      const device = (await getBillIssueUserBaseInfo()).data ?? {}
      if (requestId === lastRequestId) {
        this.device = device
        const wait = requiredOnlineTime - Number(device.onlineTime ?? 0)
        this.postsFrom = wait > 0 ? Date.now() + wait * 1000 : 0
      }
      return device
    },
    /**
     * To be called when another device has become the current one, or when it may have been paid for: the known
     * state is outdated then.
     */
    forgetDevice() {
      lastRequestId += 1
      this.device = null
      this.postsFrom = 0
      bus.emit('cloud-device:switched')
    },
  },
})
