import { defineStore } from 'pinia'
import { type FloatIcon, filterFloatIconsForRoute, parseFloatIconConfig } from '@/common/floatIcons/floatIcon'
import { trackLatestRequest } from '@/common/requests/trackLatestRequest'
import { getByKey } from '@/common/service/systemParam'
import { tracker } from '@/common/tracking'

const requests = trackLatestRequest()

/** The floating icons that operators have set for certain pages. `components/float-icons.vue` draws them. */
export const usePageFloatIconStore = defineStore('pageFloatIcon', {
  state: () => ({
    iconList: [] as FloatIcon[],
    /** Icons that the user has closed. They stay closed until the app is restarted. */
    dismissedIds: [] as string[],
  }),
  getters: {
    currentIcons:
      ({ iconList, dismissedIds }) =>
      (route: string): FloatIcon[] =>
        filterFloatIconsForRoute(iconList, route).filter(({ id }) => !dismissedIds.includes(id)),
  },
  actions: {
    /** Rejects if the request fails. The icons don't change then. */
    async fetchIconConfig(): Promise<void> {
      const isLatest = requests.start()
      const { data } = await getByKey('app.public.icon.config')
      if (isLatest()) this.iconList = parseFloatIconConfig(data)
    },
    dismissIcon({ id, name }: FloatIcon): void {
      tracker.trackFloatIcon(id, 'close', { name })
      this.dismissedIds.push(id)
    },
  },
})
