import { expect, test } from 'vitest'
import { collectorsBySource, taskProblem, withRooms } from './followTasks'

const room = (roomId: string, id?: number) => ({ roomId, id })
const member = (id: number, userWxRoomId: number) => ({ id, memberWxId: `wx${id}`, userWxRoomId })

test('saves collectors under the source group in which they were found', () => {
  const task = {
    sources: [room('a', 1), room('b', 2), room('c', 3)],
    collectors: [member(11, 1), member(21, 2), member(12, 1)],
  }
  const saved = collectorsBySource(task).map(({ sourceRoomId, sourceRoomCollectorInfoList: members }) => [
    sourceRoomId,
    members.map(({ collectorWxId }) => collectorWxId),
  ])
  expect(saved).toEqual([
    ['a', ['wx11', 'wx12']],
    ['b', ['wx21']],
  ])
})

test('adds picked groups up to the limit, and recognises existing ones by their roomId', () => {
  const ids = (rooms: { roomId: string }[]) => rooms.map(({ roomId }) => roomId)
  expect(ids(withRooms([room('a'), room('b')], [room('b', 2), room('c', 3), room('d', 4)], 3))).toEqual(['a', 'b', 'c'])
})

test('rejects a task that posts to one of its source groups', () => {
  const task = { sources: [room('a')], collectors: [member(1, 1)], targets: [room('b'), room('a')] }
  expect(taskProblem(task)).toBe('发单群和源头群不能是同一个！')
  expect(taskProblem({ ...task, targets: [room('b')] })).toBeUndefined()
})
