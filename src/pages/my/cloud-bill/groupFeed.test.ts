import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { chance } from '../../../../gateway/data/chance'
import { useGroupMessages } from './groupFeed'
import type { GroupMessage } from './officialGroupRequests'

const downFrom = (first: number, length = first) => Array.from({ length }, (_, index) => first - index)

/** A mocked group, whose messages have the ids 1 to `count`. A search finds every third one. */
const group = { count: 0, repeatsLastPage: false, beforeAnswer() {}, requestedPages: [] as number[] }
vi.mock('./officialGroupRequests', async (original) => ({
  ...(await original<object>()),
  async searchSingleGroupMessages({
    currentPage,
    queryParams,
  }: {
    currentPage: number
    queryParams: { keyword: string }
  }) {
    group.beforeAnswer()
    group.requestedPages.push(currentPage)
    const ids = downFrom(group.count).filter((id) => !queryParams.keyword || id % 3 === 0)
    const first = (group.repeatsLastPage ? Math.min(currentPage, Math.ceil(ids.length / 10)) : currentPage) * 10 - 10
    // A picture and its text are sent at nearly the same time, so their times may be in the wrong order.
    const timeOf = (id: number) => 1_700_000_000_000 + (id + (id % 2) * 2) * 1000
    return {
      data: {
        resultList: ids.slice(first, first + 10).map((msgId) => ({ msgId, msgType: 0, msgTime: timeOf(msgId) })),
      },
    }
  },
  async getMaterialPageInGroup({ msgId }: { msgId: number }) {
    group.beforeAnswer()
    return { data: { currentPage: Math.floor((group.count - msgId) / 10) + 1 } }
  },
}))

async function openGroup(state: Partial<typeof group>, targetId?: string) {
  Object.assign(group, { repeatsLastPage: false, beforeAnswer() {}, requestedPages: [] }, state)
  const feed = effectScope().run(() => useGroupMessages({ roomId: '2' }, targetId))!
  const hasLoaded = () =>
    vi.waitFor(() => expect(feed.list.state).toMatchObject({ initialized: true, status: '' }), { interval: 1 })
  await hasLoaded()
  return { ...feed, hasLoaded, ids: () => feed.list.state.data.map(({ msgId }: GroupMessage) => msgId) }
}

test.each([3, 9, 25])(
  'neither skips nor repeats messages while up to %i new ones arrive between two requests',
  async (maxNew) => {
    vi.spyOn(console, 'debug').mockReturnValue()
    for (let seed = 0; seed < 30; seed++) {
      const { whole, in100 } = chance(`${maxNew} ${seed}`)
      const beforeAnswer = () => {
        if (group.count < 700 && in100(40)) group.count += whole(1, maxNew)
        if (group.requestedPages.length > 500) throw new Error('Too many pages were requested')
      }
      const { list, ids } = await openGroup(
        { count: 400, repeatsLastPage: in100(50), beforeAnswer },
        String(whole(100, 400)),
      )
      while ((list.state.hasMore || list.state.hasMorePrev) && group.requestedPages.length < 500) {
        await (in100(50) ? list.loadPrevPage() : list.loadNextPage())
      }
      expect(ids()).toEqual(downFrom(Number(ids()[0])))
      expect(ids().length).toBeGreaterThan(100)
    }
  },
)

test.each([
  { keyword: '', step: 1, maxRequests: 4 },
  { keyword: '券', step: 3, maxRequests: 13 },
])(
  'continues after the ten loaded messages when 300 new ones have arrived, with the search text $keyword',
  async ({ keyword, step, maxRequests }) => {
    const { list, ids, search, hasLoaded } = await openGroup({ count: 600 })
    if (keyword) {
      search(keyword)
      await hasLoaded()
    }
    group.requestedPages = []
    group.count += 300
    await list.loadNextPage()
    await list.loadNextPage()
    expect(ids()).toEqual(downFrom(30).map((number) => 600 - (30 - number) * step))
    // No page is requested twice.
    expect(new Set(group.requestedPages).size).toBe(group.requestedPages.length)
    expect(group.requestedPages.length).toBeLessThanOrEqual(maxRequests)
  },
)
