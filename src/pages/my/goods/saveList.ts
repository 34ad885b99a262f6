import { bus } from '@/base/bus'
import { sureOf } from '@/common/answers/sureOf'
import { getMyShareListPage, saveShareList } from '@/common/service/shareLists'
import type { ShareList } from '@/store/modules/shareList'
import { fetchAllShareListGoods, inTurn } from './shareListGoods'
import { buildShareListSaveReq, normalizeShareListSummary } from './shareListRecords'

const idsOf = (goods: readonly { originGoodsId?: string }[]) => goods.map(({ originGoodsId }) => originGoodsId).join()

/** The id of a list that was sent, if it was saved: it then stands among the user's newest, with the same title and the same goods. */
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
 * Saves what an editor holds, and answers its id: `const saveList = listSaver(id)`. Who has pressed back may save again before the answer
 * is there: a new list becomes one all the same. When its answer gets lost, it may be there, too: it is looked for before anything is
 * sent again, and then written over.
 */
export function listSaver(id: string) {
  let savedId = id
  let unsure: ShareList | undefined

  async function isThere(list: ShareList): Promise<boolean> {
    unsure = list
    savedId = await findSaved(list)
    unsure = undefined
    return savedId !== ''
  }
  async function save(list: ShareList): Promise<string> {
    if (unsure) await isThere(unsure)
    const isNew = !savedId
    const send = async () => {
      const { data } = await saveShareList(buildShareListSaveReq({ ...list, shareListId: savedId }))
      savedId = String(data || savedId)
    }
    // One that was there can be sent again without harm.
    await sureOf(send, () => (isNew ? isThere(list) : Promise.reject())).finally(() => bus.emit('own-work:sent'))
    return savedId
  }
  return (list: ShareList) => inTurn(() => save(list))
}
