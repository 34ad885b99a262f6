import { expect, test } from 'vitest'
import { normalizeQaConfig, qaProblem, savedFields } from './qaConfig'

const stored = {
  id: 6,
  enabled: 1,
  robotRemark: '小助手',
  monitorMsgTypes: '1, IMAGE',
  monitorScope: 1,
  answerRoomId: 'a@room',
}
const watched = { ...normalizeQaConfig(stored), monitorGroups: [{ id: 1, roomId: 'b@room' }] }

test('reads stored message types from codes or names', () => {
  expect(normalizeQaConfig(stored)).toMatchObject({
    configId: 6,
    monitorMsgTypes: ['TEXT', 'IMAGE'],
    monitorScope: 1,
    qaGroup: { id: 'a@room' },
  })
  expect(normalizeQaConfig(null)).toMatchObject({ configId: null, enabled: 0, qaGroup: null, monitorMsgTypes: [] })
})

test.each([
  [{}, undefined],
  [{ monitorKeyword: '怎么买，链接 在哪' }, undefined],
  [{ monitorKeyword: '怎么买,' }, '监控关键字请用中英文逗号分隔'],
  [{ monitorKeyword: '怎么买、链接', enabled: 0 as const }, '监控关键字请用中英文逗号分隔'],
  [{ monitorGroups: [], robotRemark: '' }, '请添加监控群'],
  [{ monitorGroups: [], enabled: 0 as const }, undefined],
  [{ qaGroup: null }, '请添加答疑群'],
  [{ robotRemark: ' ' }, '请填写监控群内机器人昵称备注'],
  [{ monitorMsgTypes: [] }, '请选择监控类型设置'],
])('for settings with %j, the problem is %s', (change, problem) => {
  expect(qaProblem({ ...watched, ...change })).toBe(problem)
})

test('sends an empty text when the user has cleared stored keywords', () => {
  expect(savedFields({ ...watched, monitorKeyword: 'a， b ' }, false).monitorKeyword).toBe('a,b')
  expect(savedFields({ ...watched, monitorKeyword: ' ' }, true).monitorKeyword).toBe('')
  expect(savedFields(watched, false)).not.toHaveProperty('monitorKeyword')
})
