import { computed, reactive, ref, shallowRef } from 'vue'
import type { LinkConversionResult } from '@/base/goodsItem'
import { useBlock } from '@/common/blocks'
import { convertActivity } from '@/common/jumps/openAllianceActivity'
import { type AllianceActivity, getActivityDetailV2, getConfig, type LifePageConfig } from '@/common/service/allianceActivity'
import type { PagePath } from '@/router'

/**
 * A life page that operators set up: its `entry` names the banner and the colour, its `activity` holds the cards. With `tabs` it has
 * an entry for each of them, and begins with the `first`.
 */
export function useConfiguredPage(route: PagePath, { tabs = false, first = 0 } = {}) {
  const entries = shallowRef<readonly LifePageConfig[]>()
  const current = ref(first)
  const entry = computed(() => entries.value?.[current.value])

  const { data, isLoading, load, reload } = useBlock(async () => {
    entries.value ??= (await getConfig({ route })).data ?? []
    // A tab that isn't there has no activity; a page without tabs has one of its own.
    if (tabs && !entry.value) return { data: {} }
    return { data: (await getActivityDetailV2({ channel: 0, id: entry.value?.id, type: 1 })).data ?? {} }
  })

  return reactive({
    hasTabs: tabs,
    entries,
    current,
    entry,
    /** Empty until that of the chosen tab is there, since its buttons share it. */
    activity: computed<AllianceActivity>(() => (isLoading.value ? {} : (data.value ?? {}))),
    isLoading,
    hasFailed: computed(() => !isLoading.value && !data.value),
    /** Asks for what hasn't come. */
    load,
    choose(tab: number) {
      current.value = tab
      void reload()
    },
  })
}
export type ConfiguredPage = ReturnType<typeof useConfiguredPage>

/** The user's own link to an activity, or to one of its red packets. Its id is what counts here, whatever the platform. */
export async function linkByOriginId(
  { allianceType }: AllianceActivity,
  originId: string | undefined,
): Promise<LinkConversionResult | undefined> {
  if (allianceType && originId) return convertActivity({ allianceType, originId, activityUrl: originId }, '请求中...')
}
