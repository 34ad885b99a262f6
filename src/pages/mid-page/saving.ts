import { bus } from '@/base/bus'
import { takeTurns } from '@/common/answers/takeTurns'
import { refusalOf } from '@/common/service/client'
import { uploadImage } from '@/common/service/uploads'
import { discardFile } from '@/platform/files'
import { useMidPageStore } from '@/store/modules/midPage'
import { moduleLimitText, tooManyPagesText } from './modules/kinds'
import { extractUploadUrl } from './modules/uploadReply'
import { getMyPageList, savePage } from './savedPages'

/** Why the page in the store can't be saved. */
export function pageProblem(): string | undefined {
  const { modules, maxModuleCount, pageId, savedPageCount, maxPageCount } = useMidPageStore()
  if (!modules.length) return '请先添加模块'
  if (modules.length > maxModuleCount) return moduleLimitText
  return !pageId && savedPageCount >= maxPageCount ? tooManyPagesText : undefined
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

/** Before a page is loaded into the editor, `await inTurn()`: as it was before a slow saving, it could be saved over the new one. */
export const inTurn = takeTurns()

/**
 * Saves the page in the store as it is. Where no answer comes, the user's list tells whether it was saved: a new page is never sent a
 * second time before that says that there is none.
 */
export function sendPage(): Promise<number> {
  const { cover } = useMidPageStore()
  // Who has gone back while his page was sent may save it again before the answer is there.
  return inTurn(() => send(cover).finally(() => bus.emit('own-work:sent')))
}

async function send(cover: string): Promise<number> {
  const store = useMidPageStore()
  // While it waited for the one before, he has begun another page.
  if (store.cover !== cover) throw { errMsg: 'loading:left' }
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
  const { edition } = store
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
  // What he has changed meanwhile isn't in it.
  if (store.cover === cover) store.savedEdition = edition
  return keep(id)
}
