import { defineStore } from 'pinia'
import { latest } from '@/common/answers/latest'
import { type FloatIcon, filterFloatIconsForRoute, parseFloatIconConfig } from '@/common/floatIcons/floatIcon'
import { getByKey } from '@/common/service/systemParam'
import { tracker } from '@/common/tracking'

const ask = latest()

/** The icons that operators let float over single pages. components/float-icons.vue draws them. */
export const usePageFloatIconStore = defineStore('pageFloatIcon', {
  state: () => ({
    iconList: [] as FloatIcon[],
    /** The user has closed them, for as long as the app runs. */
    dismissedIds: [] as string[],
  }),
  getters: {
    currentIcons:
      ({ iconList, dismissedIds }) =>
      (route: string): FloatIcon[] =>
        filterFloatIconsForRoute(iconList, route).filter(({ id }) => !dismissedIds.includes(id)),
  },
  actions: {
    /** Rejects without an answer; the icons stay then. */
    async fetchIconConfig(): Promise<void> {
      const isLatest = ask()
      const { data } = await getByKey('app.public.icon.config')
      if (isLatest()) this.iconList = parseFloatIconConfig(data)
    },
    dismissIcon({ id, name }: FloatIcon): void {
      tracker.trackFloatIcon(id, 'close', { name })
      this.dismissedIds.push(id)
    },
  },
})
