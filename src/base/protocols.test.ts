import { expect, test } from 'vitest'
import { parseProtocolText } from './protocols'

const stored = { protocolName: ' 用户协议 ', content: '<p>第一条</p>' }
const read = { protocolName: '用户协议', content: '<p>第一条</p>' }
const nothing = { protocolName: '协议', content: '' }

test.each([
  ['an object', stored, read],
  ['JSON text', JSON.stringify(stored), read],
  ['JSON text encoded twice', JSON.stringify(JSON.stringify(stored)), read],
  ['plain text', ' 第一条 ', { protocolName: '协议', content: '第一条' }],
  ['a blank title and no body', { protocolName: ' ' }, nothing],
  [
    'quotes in the body',
    '{"protocolName":"用户协议","content":"<p class="a">第一条</p>"}',
    { ...read, content: '<p class="a">第一条</p>' },
  ],
  ['broken JSON without a body', '{"protocolName":"用户协议"', nothing],
  ['a body that never ends', '{"protocolName":"用户协议","content":"第一条', nothing],
  ['a list', '[1]', nothing],
  ['a number', 5, nothing],
  ['nothing', undefined, nothing],
])('an agreement stored as %s', (_, value, text) => {
  expect(parseProtocolText(value, '协议')).toEqual(text)
})
