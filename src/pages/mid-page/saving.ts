import { bus } from '@/base/bus'
import { CancelledError } from '@/base/handledError'
import { createRequestQueue } from '@/common/requests/createRequestQueue'
import { RequestError, refusalOf } from '@/common/service/client'
import { uploadImage } from '@/common/service/uploads'
import { discardFile } from '@/platform/files'
import { useMidPageStore } from '@/store/modules/midPage'
import { moduleLimitText, tooManyPagesText } from './modules/kinds'
import { extractUploadUrl } from './modules/uploadReply'
import { getMyPageList, savePage } from './savedPages'

/** Returns why the page in the store can't be saved, or undefined if it can. */
export function pageProblem(): string | undefined {
  const { modules, maxModuleCount, pageId, savedPageCount, maxPageCount } = useMidPageStore()
  if (!modules.length) return '请先添加模块'
  if (modules.length > maxModuleCount) return moduleLimitText
  return !pageId && savedPageCount >= maxPageCount ? tooManyPagesText : undefined
}

export async function uploadCover(path: string): Promise<string> {
  const reply = await uploadImage(path).finally(() => void discardFile(path))
  const address = extractUploadUrl(reply, 'imageUrl')
  if (!address) throw new RequestError({ msg: '封面上传失败' })
  return address
}

/**
 * Resolves with the id of the page that was saved with this cover. Each save has a new cover, so
 * the cover identifies it.
 */
async function findSaved(cover: string): Promise<number | undefined> {
  const pageSize = 20
  for (let currentPage = 1; ; currentPage++) {
    const reply = await getMyPageList({ currentPage, pageSize, queryParams: { name: '' } }).catch(() => {
      throw new RequestError({ msg: '暂时无法确认是否已保存，请稍后重试' })
    })
    const rows = reply.data?.resultList ?? []
    const found = rows.find((row) => row.cover === cover)
    if (found || !rows.length || currentPage * pageSize >= Number(reply.data?.totalCount)) return found?.id
  }
}

/**
 * Runs saves one after another. Call `await pageSaves.ended()` before a page is loaded into the editor. Otherwise the
 * editor could load the page from before a slow save, and overwrite the new one with it.
 */
export const pageSaves = createRequestQueue()

/**
 * Saves the page in the store. If the response is lost, the user's list of pages shows whether the page was saved. A
 * new page is never sent again before that list has shown that it is missing.
 */
export function sendPage(): Promise<number> {
  const { cover } = useMidPageStore()
  // A user who has gone back meanwhile can save the page again before the response has arrived.
  return pageSaves.add(() => send(cover).finally(() => bus.emit('user-content:changed')))
}

async function send(cover: string): Promise<number> {
  const store = useMidPageStore()
  // While this page was waiting for the previous save, the user may have started another one.
  if (store.cover !== cover) throw new CancelledError('The page is no longer the current one')
  const storePageId = (id: number): number => {
    // The user may have started another page meanwhile.
    if (store.cover !== cover) return id
    if (!store.pageId) store.savedPageCount++
    store.pageId = id
    store.unconfirmedCover = ''
    return id
  }
  if (!store.pageId && store.unconfirmedCover) {
    const id = await findSaved(store.unconfirmedCover)
    if (id) storePageId(id)
  }

  if (!store.pageId) store.unconfirmedCover = cover
  const { edition } = store
  let id = 0
  try {
    const reply = await savePage(store.buildPayload())
    id = Number(extractUploadUrl(reply, 'id'))
  } catch (error) {
    if (refusalOf(error)) {
      store.unconfirmedCover = ''
      throw error
    }
  }
  id ||= Number((await findSaved(cover)) ?? 0)
  if (!id) throw new RequestError({ msg: '保存失败' })
  // Uses the edition from before the request, because later changes weren't saved with it.
  if (store.cover === cover) store.savedEdition = edition
  return storePageId(id)
}
