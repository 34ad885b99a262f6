import { computed, reactive, ref, shallowRef } from 'vue'
import type { LinkConversionResult } from '@/base/goodsItem'
import { useBlock } from '@/common/blocks'
import { convertActivity } from '@/common/jumps/openAllianceActivity'
import {
  type AllianceActivity,
  getActivityDetailV2,
  getConfig,
  type LifePageConfig,
} from '@/common/service/allianceActivity'
import type { PagePath } from '@/router'

/**
 * Loads a life page that operators configure: `entry` has its banner and colour, `activity` its cards. With `tabs`,
 * each tab has an entry of its own, and the page starts with the tab `first`.
 */
export function useConfiguredPage(route: PagePath, { tabs = false, first = 0 } = {}) {
  const entries = shallowRef<readonly LifePageConfig[]>()
  const current = ref(first)
  const entry = computed(() => entries.value?.[current.value])

  const { data, isLoading, load, reload } = useBlock(async () => {
    if (!entries.value) {
      const config = await getConfig({ route })
      entries.value = config.data ?? []
    }
    // A tab that doesn't exist has no activity. A page without tabs has one even without an entry.
    if (tabs && !entry.value) return { data: {} }
    const activity = await getActivityDetailV2({ channel: 0, id: entry.value?.id, type: 1 })
    return { data: activity.data ?? {} }
  })

  return reactive({
    hasTabs: tabs,
    entries,
    current,
    entry,
    /**
     * Empty until the chosen tab's activity has loaded. Otherwise the share buttons would share the
     * previous tab's activity.
     */
    activity: computed<AllianceActivity>(() => (isLoading.value ? {} : (data.value ?? {}))),
    isLoading,
    hasFailed: computed(() => !isLoading.value && !data.value),
    /** Loads what hasn't loaded yet. */
    load,
    choose(tab: number) {
      current.value = tab
      void reload()
    },
  })
}
export type ConfiguredPage = ReturnType<typeof useConfiguredPage>

/**
 * Converts an activity, or one of its red packets, into the user's own link. On these pages, the `originId` identifies
 * it on all platforms, so it is also passed as the `activityUrl`.
 */
export async function linkByOriginId(
  { allianceType }: AllianceActivity,
  originId: string | undefined,
): Promise<LinkConversionResult | undefined> {
  if (allianceType && originId) return convertActivity({ allianceType, originId, activityUrl: originId }, '请求中...')
}
