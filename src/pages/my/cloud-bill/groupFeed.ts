import { reactive } from 'vue'
import { readTime } from '@/base/times'
import { type PageAnswer, type Pagination, pageOf, usePagination } from '@/common/paging'
import type { ListRequest } from '@/common/service/lists'
import { prepareRows } from './feedMedia'
import { type GroupMessage, getMaterialPageInGroup, messageTypes, searchSingleGroupMessages } from './groupRequests'

/** A group goes on writing: page 1 holds what is newest now, so messages move on to later pages while they are read. */
interface MovingPages {
  rowsOf(page: number): Promise<GroupMessage[]>
  /** The page on which a message stands now. */
  placeOf(message: GroupMessage): Promise<number>
}

const isSame = (one: Pick<GroupMessage, 'msgId'>, other: Pick<GroupMessage, 'msgId'>) => String(one.msgId) === String(other.msgId)
const isNewer = (one: GroupMessage, other: GroupMessage) => Boolean(readTime(one.msgTime)?.isAfter(readTime(other.msgTime)))

/** What follows the oldest of the listed messages: on this page, or on a later one to which that has moved on. */
export async function olderPage(
  page: number,
  listed: readonly GroupMessage[],
  { rowsOf, placeOf }: MovingPages,
): Promise<{ list: GroupMessage[]; currentPage: number }> {
  const oldest = listed[listed.length - 1]!
  for (let currentPage = page; ; currentPage++) {
    const found = await rowsOf(currentPage)
    const lastListed = found.findLastIndex((message) => listed.some((other) => isSame(message, other)))
    // Where much was written meanwhile, the whole page is newer than all that is listed. Within a page times may not be in order.
    const isAllNewer = lastListed < 0 && found.length > 0 && isNewer(found[0]!, listed[0]!)
    const list = isAllNewer ? [] : found.slice(lastListed + 1)
    // Some gateways answer their last page again for those beyond it.
    if (list.length || !found.length || currentPage > (await placeOf(oldest)) + 1) return { list, currentPage }
  }
}

/** What was written after the newest of the listed messages, up to where this page begins now. None is left out. */
export async function newerPage(
  page: number,
  listed: readonly GroupMessage[],
  { rowsOf, placeOf }: MovingPages,
): Promise<PageAnswer<GroupMessage>> {
  const newest = listed[0]!
  let place = page
  for (let tries = 0; tries < 3; tries++) {
    // In this order: what moves on between the two is then in both.
    const before = place > 0 ? await rowsOf(place) : []
    const same = await rowsOf(place + 1)
    const at = same.findIndex((message) => isSame(message, newest))
    if (at >= 0) {
      const after = same.slice(0, at).filter((message) => !before.some((other) => isSame(message, other)))
      return { list: [...before, ...after], currentPage: Math.max(place, 1) }
    }
    place = (await placeOf(newest)) - 1
  }
  throw new Error('The group writes faster than it can be read')
}

const pageSize = 10

/** The messages of one group, newest first: from the newest on, or around one of them. */
export function useGroupMessages(room: { roomId?: string; sourceMaterial?: string }, sought?: string) {
  const queryParams = reactive({ ...room, keyword: '' })
  let anchor = sought
  const placeOf = async ({ msgId }: Pick<GroupMessage, 'msgId'>) =>
    Number((await getMaterialPageInGroup({ ...room, msgId: Number(msgId), pageSize })).data?.currentPage) || 1

  /** So many pages the older messages have moved on since the list counted them. */
  let moved = 0
  const list: Pagination<GroupMessage> = usePagination(
    async (body: ListRequest): Promise<PageAnswer<GroupMessage>> => {
      const rowsOf = async (currentPage: number) => pageOf(await searchSingleGroupMessages({ ...body, currentPage })).list ?? []
      const { data, startPage } = list.state
      const page = body.currentPage ?? 1
      let answer: PageAnswer<GroupMessage>
      if (data.length && page < startPage) answer = await newerPage(page, data, { rowsOf, placeOf })
      else if (data.length) {
        const older = await olderPage(page + moved, data, { rowsOf, placeOf })
        moved = older.currentPage - page
        answer = older
      } else {
        moved = 0
        const rows = await rowsOf(page)
        // It may have moved on since its place was asked for.
        const hasMoved = anchor && rows.length && !rows.some((message) => isSame(message, { msgId: anchor! }))
        answer = {
          list: hasMoved ? [...rows, ...(await rowsOf(page + 1)).filter((row) => !rows.some((other) => isSame(row, other)))] : rows,
        }
      }
      const messages = answer.list ?? []
      const pictures = messages.map(({ msgType, materialText, finderCover }) =>
        msgType === messageTypes.media ? materialText : finderCover,
      )
      await prepareRows(pictures)
      return answer
    },
    { pageSize, rowKey: 'msgId', clearData: true, params: { queryParams } },
  )

  async function begin() {
    // Without its place the group opens at its newest message.
    await list.loadPage(anchor ? await placeOf({ msgId: anchor }).catch(() => 1) : 1)
  }
  void begin()
  /** Where nothing has come yet, the place of the message is asked for again, too. */
  const loadNextPage = () => (anchor && !list.state.data.length ? begin() : list.loadNextPage())

  function search(keyword: string) {
    anchor = undefined
    queryParams.keyword = keyword.trim()
    void list.refresh()
  }
  return { list: { ...list, loadNextPage }, search }
}
