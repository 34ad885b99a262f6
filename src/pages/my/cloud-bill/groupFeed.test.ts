import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { chance } from '../../../../gateway/data/chance'
import { useGroupMessages } from './groupFeed'
import type { GroupMessage } from './groupRequests'

const downFrom = (first: number, length = first) => Array.from({ length }, (_, place) => first - place)

/** Has written messages with the ids 1 to `count`. Every third is found by a search. */
const group = { count: 0, repeatsLastPage: false, beforeAnswer() {}, asked: [] as number[] }
vi.mock('./groupRequests', async (original) => ({
  ...(await original<object>()),
  async searchSingleGroupMessages({ currentPage, queryParams }: { currentPage: number; queryParams: { keyword: string } }) {
    group.beforeAnswer()
    group.asked.push(currentPage)
    const ids = downFrom(group.count).filter((id) => !queryParams.keyword || id % 3 === 0)
    const first = (group.repeatsLastPage ? Math.min(currentPage, Math.ceil(ids.length / 10)) : currentPage) * 10 - 10
    // A picture and its text come at nearly the same moment, and their times may be the wrong way round.
    const timeOf = (id: number) => 1_700_000_000_000 + (id + (id % 2) * 2) * 1000
    return { data: { resultList: ids.slice(first, first + 10).map((msgId) => ({ msgId, msgType: 0, msgTime: timeOf(msgId) })) } }
  },
  async getMaterialPageInGroup({ msgId }: { msgId: number }) {
    group.beforeAnswer()
    return { data: { currentPage: Math.floor((group.count - msgId) / 10) + 1 } }
  },
}))

async function openGroup(state: Partial<typeof group>, sought?: string) {
  Object.assign(group, { repeatsLastPage: false, beforeAnswer() {}, asked: [] }, state)
  const feed = effectScope().run(() => useGroupMessages({ roomId: '2' }, sought))!
  const hasLoaded = () => vi.waitFor(() => expect(feed.list.state).toMatchObject({ initialized: true, status: '' }), { interval: 1 })
  await hasLoaded()
  return { ...feed, hasLoaded, ids: () => feed.list.state.data.map(({ msgId }: GroupMessage) => msgId) }
}

test.each([3, 9, 25])('no message is left out or comes twice while up to %i new ones arrive between two requests', async (most) => {
  vi.spyOn(console, 'debug').mockReturnValue()
  for (let seed = 0; seed < 30; seed++) {
    const { whole, in100 } = chance(`${most} ${seed}`)
    const beforeAnswer = () => {
      if (group.count < 700 && in100(40)) group.count += whole(1, most)
      if (group.asked.length > 500) throw new Error('asks without end')
    }
    const { list, ids } = await openGroup({ count: 400, repeatsLastPage: in100(50), beforeAnswer }, String(whole(100, 400)))
    while ((list.state.hasMore || list.state.hasMorePrev) && group.asked.length < 500) {
      await (in100(50) ? list.loadPrevPage() : list.loadNextPage())
    }
    expect(ids()).toEqual(downFrom(Number(ids()[0])))
    expect(ids().length).toBeGreaterThan(100)
  }
})

test.each([
  { keyword: '', step: 1, most: 4 },
  { keyword: '券', step: 3, most: 13 },
])('who has ten messages and looks away while 300 are written reads on where he was: "$keyword"', async ({ keyword, step, most }) => {
  const { list, ids, search, hasLoaded } = await openGroup({ count: 600 })
  if (keyword) {
    search(keyword)
    await hasLoaded()
  }
  group.asked = []
  group.count += 300
  await list.loadNextPage()
  await list.loadNextPage()
  expect(ids()).toEqual(downFrom(30).map((place) => 600 - (30 - place) * step))
  // No page twice.
  expect(new Set(group.asked).size).toBe(group.asked.length)
  expect(group.asked.length).toBeLessThanOrEqual(most)
})
