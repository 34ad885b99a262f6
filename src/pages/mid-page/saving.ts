import { promiseTimeout } from '@vueuse/core'
import { refusalOf } from '@/common/service/client'
import { uploadImage } from '@/common/service/uploads'
import { applyVenueConversion, convertVenueLink, fetchVenueActivity, isVenueConverted } from '@/common/venueConversion'
import { discardFile } from '@/platform/files'
import { toast } from '@/router'
import { useMidPageStore } from '@/store/modules/midPage'
import { useUserStore } from '@/store/modules/user'
import { getModuleKind, moduleLimitText, tooManyPagesText } from './modules/kinds'
import { extractUploadUrl } from './modules/uploadReply'
import { getMyPageList, savePage } from './savedPages'

/** Why the page in the store can't be saved. */
export function pageProblem(): string | undefined {
  const { modules, maxModuleCount, pageId, savedPageCount, maxPageCount } = useMidPageStore()
  if (!modules.length) return '请先添加模块'
  if (modules.length > maxModuleCount) return moduleLimitText
  return !pageId && savedPageCount >= maxPageCount ? tooManyPagesText : undefined
}

/** Runs a step of the saving under its own words. */
export type Step = <T>(title: string, work: () => Promise<T>) => Promise<T>

/** Sees to it that the page's venue has a link. Answers whether the saving may go on; the user knows why not. */
export async function ensureVenueLink(step: Step): Promise<boolean> {
  const store = useMidPageStore()
  const item = store.modules.find((each) => getModuleKind(each) === 'venue' && !each.data.venueCustom)
  if (!item || isVenueConverted(item.data)) return true
  const venue = store.venues.find(({ itemKey }) => String(itemKey) === String(item.data.venueKey))
  if (!venue) return true

  const activity = await step('获取会场链接...', () => fetchVenueActivity(venue).catch(() => null))
  if (!activity) {
    toast('会场链接获取失败')
    return false
  }
  const data = { ...item.data }
  applyVenueConversion(data, activity)
  store.updateModuleData(item.uid, data)
  if (data.allianceType && !useUserStore().isAuth(data.allianceType)) return false
  if (!activity.allianceType) return true
  try {
    const link = await step('获取专属链接...', () => convertVenueLink(activity))
    if (link) applyVenueConversion(data, activity, link)
    store.updateModuleData(item.uid, data)
  } catch (error) {
    if (Object(error).errMsg === 'loading:left') throw error
    toast('专属链接获取失败，已使用无归属链接')
    // The next step's words would hide it.
    await promiseTimeout(1500)
  }
  return true
}

export async function uploadCover(path: string): Promise<string> {
  const reply = await uploadImage(path).finally(() => void discardFile(path))
  const address = extractUploadUrl(reply, 'imageUrl')
  if (!address) throw { msg: '封面上传失败' }
  return address
}

/** The page that was saved with this cover, which each saving makes anew. */
async function findSaved(cover: string): Promise<number | undefined> {
  const pageSize = 20
  for (let currentPage = 1; ; currentPage++) {
    const answer = await getMyPageList({ currentPage, pageSize, queryParams: { name: '' } }).catch(() => {
      throw { msg: '暂时无法确认是否已保存，请稍后重试' }
    })
    const rows = answer.data?.resultList ?? []
    const found = rows.find((row) => row.cover === cover)
    if (found || !rows.length || currentPage * pageSize >= Number(answer.data?.totalCount)) return found?.id
  }
}

/**
 * Saves the page in the store as it is. Where no answer comes, the user's list tells whether it was saved: a new page is never sent a
 * second time before that says that there is none.
 */
export function sendPage(): Promise<number> {
  sending = sending.then(send, send)
  return sending
}

/** Who has gone back while his page was sent may save it again before the answer is there. */
let sending: Promise<number> = Promise.resolve(0)

async function send(): Promise<number> {
  const store = useMidPageStore()
  const { cover } = store
  const keep = (id: number): number => {
    // The user may have begun another page by now.
    if (store.cover !== cover) return id
    if (!store.pageId) store.savedPageCount++
    store.pageId = id
    store.unansweredCover = ''
    return id
  }
  if (!store.pageId && store.unansweredCover) {
    const id = await findSaved(store.unansweredCover)
    if (id) keep(id)
  }

  if (!store.pageId) store.unansweredCover = cover
  let id = 0
  try {
    id = Number(extractUploadUrl(await savePage(store.buildPayload()), 'id'))
  } catch (error) {
    if (refusalOf(error)) {
      store.unansweredCover = ''
      throw error
    }
  }
  id ||= Number((await findSaved(cover)) ?? 0)
  if (!id) throw { msg: '保存失败' }
  return keep(id)
}
