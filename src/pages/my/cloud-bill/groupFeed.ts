import { reactive } from 'vue'
import { readTime } from '@/base/times'
import { type PageAnswer, type Pagination, pageOf, usePagination } from '@/common/paging'
import type { ListRequest } from '@/common/service/lists'
import { prepareRows } from './feedMedia'
import { type GroupMessage, getMaterialPageInGroup, messageTypes, searchSingleGroupMessages } from './groupRequests'

/** A group goes on writing: page 1 holds what is newest now, so messages move on to later pages while they are read. */
interface MovingPages {
  rowsOf(page: number): Promise<GroupMessage[]>
  /** The page on which a message stands now. Among hits nobody knows it: 0. */
  placeOf(message: GroupMessage): Promise<number>
}

const isSame = (one: Pick<GroupMessage, 'msgId'>, other: Pick<GroupMessage, 'msgId'>) => String(one.msgId) === String(other.msgId)
const isNewer = (one: GroupMessage, other: GroupMessage) => Boolean(readTime(one.msgTime)?.isAfter(readTime(other.msgTime)))

/** What follows the oldest of the listed messages; in front of it some that are listed may come again. */
async function olderPage(
  page: number,
  listed: readonly GroupMessage[],
  { rowsOf, placeOf }: MovingPages,
): Promise<PageAnswer<GroupMessage>> {
  const isListed = (message: GroupMessage) => listed.some((other) => isSame(message, other))
  const found = await rowsOf(page)
  const first = found.findIndex(isListed)
  // Where much was written meanwhile, the whole page is newer than all that is listed. Within a page times may not be in order.
  const isAllNewer = first < 0 && found.length > 0 && isNewer(found[0]!, listed[0]!)
  const list = isAllNewer ? [] : found.slice(Math.max(first, 0))
  if (!found.length || !list.every(isListed)) return { list }
  // The older ones begin where the oldest listed one stands now, or right after it.
  const place = await placeOf(listed[listed.length - 1]!)
  if (isAllNewer || page <= place) return { passedUpTo: Math.max(page, place - 1) }
  // Some gateways answer their last page again for those beyond it. Among hits the list itself finds that out.
  return { list: place ? [] : list }
}

/** What was written after the newest of the listed messages, up to where this page begins now. None is left out. */
async function newerPage(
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
    queryParams.keyword ? 0 : Number((await getMaterialPageInGroup({ ...room, msgId: Number(msgId), pageSize })).data?.currentPage) || 1

  const list: Pagination<GroupMessage> = usePagination(
    async (body: ListRequest): Promise<PageAnswer<GroupMessage>> => {
      const rowsOf = async (currentPage: number) => pageOf(await searchSingleGroupMessages({ ...body, currentPage })).list ?? []
      const { data, startPage } = list.state
      const page = body.currentPage ?? 1
      const pages = { rowsOf, placeOf }
      let answer: PageAnswer<GroupMessage>
      if (data.length) answer = await (page < startPage ? newerPage : olderPage)(page, data, pages)
      else {
        const rows = await rowsOf(page)
        const has = (message: Pick<GroupMessage, 'msgId'>) => rows.some((other) => isSame(message, other))
        // It may have moved on since its place was asked for.
        const next = anchor && rows.length && !has({ msgId: anchor }) ? await olderPage(page + 1, rows, pages) : {}
        answer = { list: [...rows, ...(next.list ?? []).filter((message) => !has(message))] }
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
