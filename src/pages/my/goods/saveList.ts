import { bus } from '@/base/bus'
import { sendAndVerify } from '@/common/requests/sendAndVerify'
import { getMyShareListPage, saveShareList } from '@/common/service/shareLists'
import type { ShareList } from '@/store/modules/shareList'
import { fetchAllShareListGoods, shareListChanges } from './shareListGoods'
import { buildShareListSaveReq, normalizeShareListSummary } from './shareListRecords'

const idsOf = (goods: readonly { originGoodsId?: string }[]) => goods.map(({ originGoodsId }) => originGoodsId).join()

/**
 * Finds out whether a new list was saved although its response got lost. Resolves with its ID, or with '' if it wasn't
 * saved. A saved list is among the user's newest ones, with the same title and the same goods.
 */
async function findSaved({ listTitle, goods }: ShareList): Promise<string> {
  const { data } = await getMyShareListPage({ currentPage: 1, pageSize: 20 })
  for (const record of data?.resultList ?? []) {
    const saved = normalizeShareListSummary(record)
    if (saved?.listTitle !== listTitle) continue
    if (idsOf(await fetchAllShareListGoods(saved.shareListId)) === idsOf(goods)) return saved.shareListId
  }
  return ''
}

/**
 * Returns a function that saves the list from an editor and resolves with its ID: `const saveList = listSaver(id)`. It
 * never creates the same list twice. If the user presses back and saves again before the response arrives, the second
 * save updates the list from the first one. If the response to a new list is lost, that list is searched for before
 * anything is sent again, and then updated.
 */
export function listSaver(id: string) {
  let savedId = id
  let unconfirmed: ShareList | undefined

  async function checkIfSaved(list: ShareList): Promise<boolean> {
    unconfirmed = list
    savedId = await findSaved(list)
    unconfirmed = undefined
    return savedId !== ''
  }
  async function save(list: ShareList): Promise<string> {
    if (unconfirmed) await checkIfSaved(unconfirmed)
    const isNew = !savedId
    const send = async () => {
      const { data } = await saveShareList(buildShareListSaveReq({ ...list, shareListId: savedId }))
      savedId = String(data || savedId)
    }
    const isSaved = async () => {
      // A list that already existed isn't searched for, because saving it again does no harm. By throwing, this tells
      // the user that the result is unknown.
      if (!isNew) throw new Error('Not checked')
      return checkIfSaved(list)
    }
    await sendAndVerify(send, isSaved).finally(() => bus.emit('user-content:changed'))
    return savedId
  }
  return (list: ShareList) => shareListChanges.add(() => save(list))
}
