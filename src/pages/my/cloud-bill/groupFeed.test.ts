import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { connectSession } from '@/app/session'
import { chance } from '../../../../gateway/data/chance'
import { signIn } from '../../../../test/openPage'
import { newerPage, olderPage, useGroupMessages } from './groupFeed'
import type { GroupMessage } from './groupRequests'

/** A group of 400 messages that writes some hundred more at any moment, up to so many at once. Answers the ids read until both ends were reached. */
async function readAll(seed: string, most: number): Promise<number[]> {
  const { whole, in100 } = chance(seed)
  let count = 400
  const write = () => {
    if (count < 700 && in100(40)) count += whole(1, most)
  }
  const idAt = (place: number) => count - place
  const pages = {
    async rowsOf(page: number) {
      write()
      // Beyond the end its last page comes again.
      const first = (Math.min(page, Math.ceil(count / 10)) - 1) * 10
      const rows = Array.from({ length: 10 }, (_, place) => idAt(first + place)).filter((id) => id > 0)
      // A picture and its text come at nearly the same moment, and their times may be the wrong way round.
      return rows.map((msgId): GroupMessage => ({ msgId, msgType: 0, msgTime: 1_700_000_000_000 + (msgId + (msgId % 2) * 2) * 1000 }))
    },
    async placeOf({ msgId }: GroupMessage) {
      write()
      return Math.floor((count - Number(msgId)) / 10) + 1
    },
  }

  let startPage = whole(1, 30)
  let endPage = startPage
  let listed = await pages.rowsOf(startPage)
  // What the list itself sees to: rows that it has don't come again.
  const unknown = (list?: GroupMessage[] | null) => (list ?? []).filter(({ msgId }) => !listed.some((row) => row.msgId === msgId))
  for (let hasMore = true; hasMore || startPage > 1; ) {
    if (startPage > 1 && (!hasMore || in100(50))) {
      const answer = await newerPage(startPage - 1, listed, pages).catch(() => null)
      if (!answer) continue
      listed = [...unknown(answer.list), ...listed]
      startPage = answer.currentPage!
    } else {
      const { list, currentPage } = await olderPage(endPage + 1, listed, pages)
      endPage = currentPage
      hasMore = list.length > 0
      listed = [...listed, ...unknown(list)]
    }
  }
  return listed.map(({ msgId }) => Number(msgId))
}

test.each([3, 9, 25])('no message is left out or comes twice while up to %i new ones arrive between two requests', async (most) => {
  for (let seed = 0; seed < 60; seed++) {
    const ids = await readAll(`${most} ${seed}`, most)
    expect(ids).toEqual(Array.from({ length: ids[0]! }, (_, place) => ids[0]! - place))
    expect(ids.length).toBeGreaterThan(100)
  }
})

test('who has looked away for twenty minutes can read on where he was', async () => {
  connectSession()
  signIn()
  const { list } = effectScope().run(() => useGroupMessages({ roomId: '2', sourceMaterial: '1' }))!
  await vi.waitFor(() => expect(list.state.data).toHaveLength(10))
  const now = Date.now()
  const clock = vi.spyOn(Date, 'now').mockReturnValue(now + 20 * 60_000)
  await list.loadNextPage()
  await list.loadNextPage()
  clock.mockRestore()
  const ids = list.state.data.map(({ msgId }) => Number(msgId))
  expect(ids).toEqual(Array.from({ length: 30 }, (_, place) => ids[0]! - place))
})
