import { defineStore } from 'pinia'

/** The source group that was opened last. */
export interface SourceGroupInfo {
  id?: string | number
  sourceMaterial?: number | string
  isCollect?: boolean | number
}

export const useCloudBillStore = defineStore('cloud-bill', {
  state: () => ({
    groupInfo: null as SourceGroupInfo | null,
    /** How the hosted WeChat is logged in: 0 by relay, else by server. */
    cloudBillingLogin: 0,
    /** 1: follow tasks may have several source groups. */
    oldNewFlag: null as number | null,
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
  },
})
