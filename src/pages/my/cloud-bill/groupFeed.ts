import { reactive } from 'vue'
import { readTime } from '@/base/times'
import { type PageReply, type Pagination, pageOf, usePagination } from '@/common/paging'
import type { ListRequest } from '@/common/service/lists'
import { prepareRows } from './feedMedia'
import {
  type GroupMessage,
  getMaterialPageInGroup,
  messageTypes,
  searchSingleGroupMessages,
} from './officialGroupRequests'

/**
 * The pages of a group that keeps getting messages. Page 1 always has the newest ones, so the others move
 * to later pages over time.
 */
interface MovingPages {
  rowsOf(page: number): Promise<GroupMessage[]>
  /** The number of the page that a message is on now. It is 0 during a search, where it isn't known. */
  pageNumberOf(message: GroupMessage): Promise<number>
}

const isSame = (one: Pick<GroupMessage, 'msgId'>, other: Pick<GroupMessage, 'msgId'>) =>
  String(one.msgId) === String(other.msgId)
const isNewer = (one: GroupMessage, other: GroupMessage) =>
  Boolean(readTime(one.msgTime)?.isAfter(readTime(other.msgTime)))

/** Loads messages that are older than the listed ones. The result may start with some that are already listed. */
async function olderPage(
  page: number,
  listed: readonly GroupMessage[],
  { rowsOf, pageNumberOf }: MovingPages,
): Promise<PageReply<GroupMessage>> {
  const isListed = (message: GroupMessage) => listed.some((other) => isSame(message, other))
  const found = await rowsOf(page)
  const first = found.findIndex(isListed)
  // If many messages have arrived meanwhile, the whole page is newer than the listed ones. Times within a
  // page may be out of order.
  const isAllNewer = first < 0 && found.length > 0 && isNewer(found[0]!, listed[0]!)
  const list = isAllNewer ? [] : found.slice(Math.max(first, 0))
  if (!found.length || !list.every(isListed)) return { list }
  // Older messages start on the page that now has the oldest listed one, or on the next page.
  const pageNumber = await pageNumberOf(listed[listed.length - 1]!)
  if (isAllNewer || page <= pageNumber) return { passedUpTo: Math.max(page, pageNumber - 1) }
  // Some gateways return the last page again when a later one is requested. During a search, the
  // list detects that itself.
  return { list: pageNumber ? [] : list }
}

/**
 * Loads newer messages: all from the start of the page before the listed ones up to the newest listed one,
 * so that none is skipped.
 */
async function newerPage(
  page: number,
  listed: readonly GroupMessage[],
  { rowsOf, pageNumberOf }: MovingPages,
): Promise<PageReply<GroupMessage>> {
  const newest = listed[0]!
  let pageNumber = page
  for (let tries = 0; tries < 3; tries++) {
    // The order matters: a message that moves to the next page between the two requests is then in both
    // responses, not in neither.
    const newerRows = pageNumber > 0 ? await rowsOf(pageNumber) : []
    const nextRows = await rowsOf(pageNumber + 1)
    const at = nextRows.findIndex((message) => isSame(message, newest))
    if (at >= 0) {
      const after = nextRows.slice(0, at).filter((message) => !newerRows.some((other) => isSame(message, other)))
      return { list: [...newerRows, ...after], currentPage: Math.max(pageNumber, 1) }
    }
    pageNumber = (await pageNumberOf(newest)) - 1
  }
  throw new Error('New messages arrive faster than they can be loaded')
}

const pageSize = 10

/**
 * Loads the messages of a group, newest first. Starts with the newest one, or with the page that
 * has the message `targetId`.
 */
export function useGroupMessages(room: { roomId?: string; sourceMaterial?: string }, targetId?: string) {
  const queryParams = reactive({ ...room, keyword: '' })
  let anchor = targetId
  const pageNumberOf = async ({ msgId }: Pick<GroupMessage, 'msgId'>) =>
    queryParams.keyword
      ? 0
      : Number((await getMaterialPageInGroup({ ...room, msgId: Number(msgId), pageSize })).data?.currentPage) || 1

  /** Loads the page on which the list starts. */
  async function firstPage(page: number, pages: MovingPages): Promise<PageReply<GroupMessage>> {
    const rows = await pages.rowsOf(page)
    const has = (message: Pick<GroupMessage, 'msgId'>) => rows.some((other) => isSame(message, other))
    if (!anchor || !rows.length || has({ msgId: anchor })) return { list: rows }
    // The message may have moved to the next page since its page number was requested.
    const next = await olderPage(page + 1, rows, pages)
    return { list: [...rows, ...(next.list ?? []).filter((message) => !has(message))] }
  }

  const list: Pagination<GroupMessage> = usePagination(
    async (body: ListRequest): Promise<PageReply<GroupMessage>> => {
      const rowsOf = async (currentPage: number) =>
        pageOf(await searchSingleGroupMessages({ ...body, currentPage })).list ?? []
      const pages = { rowsOf, pageNumberOf }
      const { data, startPage } = list.state
      const page = body.currentPage ?? 1
      let reply: PageReply<GroupMessage>
      if (!data.length) reply = await firstPage(page, pages)
      else if (page < startPage) reply = await newerPage(page, data, pages)
      else reply = await olderPage(page, data, pages)
      const messages = reply.list ?? []
      const pictures = messages.map(({ msgType, materialText, finderCover }) =>
        msgType === messageTypes.media ? materialText : finderCover,
      )
      await prepareRows(pictures)
      return reply
    },
    { pageSize, rowKey: 'msgId', clearData: true, params: { queryParams } },
  )

  async function begin() {
    const target = anchor
    // If the page number can't be loaded, the list starts with the newest message.
    const page = target ? await pageNumberOf({ msgId: target }).catch(() => 1) : 1
    // Once the user searches, the page number doesn't apply any more.
    if (anchor === target) await list.loadPage(page)
  }
  void begin()
  /** If nothing has loaded yet, this also requests the page number of the message `targetId` again. */
  const loadNextPage = () => (anchor && !list.state.data.length ? begin() : list.loadNextPage())

  function search(keyword: string) {
    anchor = undefined
    queryParams.keyword = keyword.trim()
    void list.refresh()
  }
  return { list: { ...list, loadNextPage }, search }
}
