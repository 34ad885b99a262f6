import { shallowRef } from 'vue'
import type { AllianceType } from '@/base/platforms'
import type { MidPageBottomOption, MidPageModule } from '@/common/service/midPage'
import { onAuthorised } from '@/common/user/onAuthorised'
import { openPlatformAuth } from '@/common/user/openPlatformAuth'
import { toast } from '@/router'
import { useMidPageStore } from '@/store/modules/midPage'
import { type BatchAddGoods, buildAddedModules } from './batchAdd'
import { convertVenueModules } from './convertVenues'
import { isVenue, libSource, moduleLimitText, singleVenueText, venueSource } from './modules/kinds'

/**
 * Adds the modules of an option from the editor's bar to the page in the store. If a venue needs an authorisation, the
 * modules are added once the user has given it. Call `cancelPendingAdd` when the user edits something else first, so
 * that they aren't added any more.
 */
export function useAddModules(append: (modules: MidPageModule[]) => void) {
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
  const cancelPendingAdd = () => {
    pendingAdd.value = undefined
  }
  return { addModules, cancelPendingAdd }
}
