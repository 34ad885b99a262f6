import { promiseTimeout } from '@vueuse/core'
import { lacksAuth } from '@/base/platformAuth'
import type { AllianceType } from '@/base/platforms'
import { ensureVenueConverted, isVenueConverted } from '@/common/midPage/venueConversion'
import { RequestError } from '@/common/service/client'
import type { MidPageModule } from '@/common/service/midPage'
import { showLoading, toast } from '@/router'
import { useMidPageStore } from '@/store/modules/midPage'
import { useUserStore } from '@/store/modules/user'
import { isVenue } from './modules/kinds'

const mayConvert = (platform: string) => !lacksAuth(useUserStore().userInfo, platform)

/**
 * Writes the user's own promotion links into the data of venues. Resolves with the first platform that the user has to
 * authorise for that. Rejects with a `CancelledError` when the user presses back.
 */
export async function convertVenueModules(modules: readonly MidPageModule[]): Promise<AllianceType | undefined> {
  const waiting = modules.filter(
    (item) =>
      isVenue(item) &&
      !item.data.venueCustom &&
      !isVenueConverted(item.data) &&
      (item.data.venueKey || item.data.itemKey),
  )
  if (!waiting.length) return undefined
  const loading = showLoading('获取会场链接...', { back: 'stays' })
  try {
    for (const { data } of waiting) {
      const outcome = await loading.until(ensureVenueConverted({ data }, useMidPageStore().venues, mayConvert))
      if (outcome === 'exclusive-fail') {
        toast(data.template_button_copy_content ? '专属链接获取失败，已使用无归属链接' : '会场链接获取失败')
        // Waits, because the next step shows a text of its own, which would hide the toast.
        await loading.until(promiseTimeout(1500))
      }
      const { allianceType } = data
      if (allianceType && !isVenueConverted(data) && !mayConvert(allianceType)) return allianceType as AllianceType
    }
  } finally {
    loading.hide()
  }
}

/**
 * Makes sure that the venue of the page in the store has a link before the page is saved. Resolves with the platform
 * that the user has to authorise first, if any. Rejects if there is no link.
 */
export async function ensureVenueLink(): Promise<AllianceType | undefined> {
  const store = useMidPageStore()
  const item = store.modules.find((each) => isVenue(each) && !each.data.venueCustom)
  if (!item || isVenueConverted(item.data)) return undefined
  // A venue that is no longer offered stays as it is.
  if (!store.venues.some(({ itemKey }) => String(itemKey) === String(item.data.venueKey))) return undefined

  // The venue's plain link may be outdated.
  const data = { ...item.data, template_button_copy_content: '' }
  const platform = await convertVenueModules([{ ...item, data }])
  if (platform) return platform
  if (!data.template_button_copy_content) throw new RequestError({ msg: '会场链接获取失败' })
  store.updateModuleData(item.uid, data)
}
