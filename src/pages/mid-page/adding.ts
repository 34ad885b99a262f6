import { shallowRef } from 'vue'
import { lacksAuth } from '@/base/platformAuth'
import type { AllianceType } from '@/base/platforms'
import { onAuthorised } from '@/common/onAuthorised'
import { openPlatformAuth } from '@/common/popups'
import type { MidPageBottomOption, MidPageModule } from '@/common/service/midPage'
import { ensureVenueConverted, isVenueConverted } from '@/common/venueConversion'
import { showLoading, toast } from '@/router'
import { useMidPageStore } from '@/store/modules/midPage'
import { useUserStore } from '@/store/modules/user'
import { type BatchAddGoods, buildAddedModules } from './batchAdd'
import { getModuleKind, libSource, moduleLimitText, singleVenueText, venueSource } from './modules/kinds'

const isVenue = (item: MidPageModule) => getModuleKind(item) === 'venue'
const mayConvert = (platform: string) => !lacksAuth(useUserStore().userInfo, platform)

/**
 * Gives venues the user's own links, in their data. Answers the first platform that he has to authorise for that. Rejects, with no
 * `Error`, when he presses back.
 */
export async function convertVenueModules(modules: readonly MidPageModule[]): Promise<AllianceType | undefined> {
  const waiting = modules.filter((item) => isVenue(item) && !item.data.venueCustom && (item.data.venueKey || item.data.itemKey))
  if (!waiting.length) return undefined
  const loading = showLoading('获取会场链接...')
  try {
    for (const item of waiting) {
      const outcome = await loading.until(ensureVenueConverted(item, useMidPageStore().venues, mayConvert))
      if (outcome === 'exclusive-fail') toast('专属链接获取失败，已使用无归属链接')
      const { allianceType } = item.data
      if (allianceType && !isVenueConverted(item.data) && !mayConvert(allianceType)) return allianceType as AllianceType
    }
  } finally {
    loading.hide()
  }
}

/**
 * Adds to the page in the store what an option of the editor's bar offers. Where a venue needs an authorisation, its modules wait: they
 * come once the user has given it, and not if he edits something else first, which `drop` tells.
 */
export function useAdding(append: (modules: MidPageModule[]) => void) {
  const store = useMidPageStore()
  const pendingAdd = shallowRef<{ added: MidPageModule[]; platform: AllianceType }>()

  async function add(added: MidPageModule[]): Promise<void> {
    const platform = await convertVenueModules(added)
    pendingAdd.value = platform && { added, platform }
    if (platform) await openPlatformAuth(platform)
    else append(added)
  }
  onAuthorised(
    () => pendingAdd.value?.platform,
    () => {
      if (pendingAdd.value) add(pendingAdd.value.added).catch(() => {})
    },
  )

  async function addModules(option: MidPageBottomOption, goodsList?: readonly BatchAddGoods[]): Promise<void> {
    const offered = option.source === libSource ? (option.content ?? []) : [option]
    const entries = store.modules.some(isVenue) ? offered.filter(({ source }) => source !== venueSource) : offered
    if (entries.length < offered.length) toast(singleVenueText)
    if (!entries.length) return
    const added = buildAddedModules(entries, goodsList, store)
    if (store.modules.length + added.length > store.maxModuleCount) return toast(moduleLimitText)
    await add(added)
  }
  const drop = () => {
    pendingAdd.value = undefined
  }
  return { addModules, drop }
}
