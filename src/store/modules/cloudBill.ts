import { defineStore } from 'pinia'
import { bus } from '@/base/bus'
import { type CloudDeviceInfo, getBillIssueUserBaseInfo } from '@/common/service/cloudDevices'

/** The source group that was opened last. */
export interface SourceGroupInfo {
  id?: string | number
  sourceMaterial?: number | string
  isCollect?: boolean | number
}

const firstDay = 86_400
let newest = 0

export const useCloudBillStore = defineStore('cloud-bill', {
  isUsersOwn: true,
  state: () => ({
    groupInfo: null as SourceGroupInfo | null,
    /** How the hosted WeChat is logged in: 0 by relay, else by server. `common/cloudDevice/flags.ts` waits for it. */
    cloudBillingLogin: 0,
    /** 1: follow tasks may have several source groups. Null: not known. */
    oldNewFlag: null as number | null,
    /** The device that all cloud-billing pages work on; null: not known. Who has none has one without `expiredTime`. */
    device: null as CloudDeviceInfo | null,
    /** From when on it may post, in ms: its WeChat has to be online for a day. */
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
    /** Asks how the device stands. A failure leaves what is known. */
    async loadDevice(): Promise<CloudDeviceInfo> {
      newest += 1
      const own = newest
      const device = (await getBillIssueUserBaseInfo()).data ?? {}
      if (own === newest) {
        this.device = device
        const wait = firstDay - Number(device.onlineTime ?? 0)
        this.postsFrom = wait > 0 ? Date.now() + wait * 1000 : 0
      }
      return device
    },
    /** Another device has become the current one, or it may have been paid for: what is known no longer holds. */
    forgetDevice() {
      newest += 1
      this.device = null
      this.postsFrom = 0
      bus.emit('cloud-device:switched')
    },
  },
})
