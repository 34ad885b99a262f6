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
  ['an object with a blank title and no body', { protocolName: ' ' }, nothing],
  [
    'JSON text with unescaped quotes in the body',
    '{"protocolName":"用户协议","content":"<p class="a">第一条</p>"}',
    { ...read, content: '<p class="a">第一条</p>' },
  ],
  ['broken JSON without a body', '{"protocolName":"用户协议"', nothing],
  ['broken JSON whose body never ends', '{"protocolName":"用户协议","content":"第一条', nothing],
  ['a list', '[1]', nothing],
  ['a number', 5, nothing],
  ['undefined', undefined, nothing],
])('reads an agreement that is stored as %s', (_, value, text) => {
  expect(parseProtocolText(value, '协议')).toEqual(text)
})
