import { expect, it } from 'vitest'
import { articleBlocks } from './articleBlocks'

it.each([
  ['## 一、资料', { kind: 'section', pieces: [{ text: '一、资料' }] }],
  ['12. 总结', { kind: 'item', pieces: [{ text: '12. 总结' }] }],
  ['! 价格要真', { kind: 'rule', pieces: [{ text: '价格要真' }] }],
  ['> 自己买，==省钱==', { kind: 'callout', pieces: [{ text: '自己买，' }, { text: '省钱', look: 'red' }] }],
  ['**返利**：以结算为准', { kind: 'text', pieces: [{ text: '返利', look: 'bold' }, { text: '：以结算为准' }] }],
  ['![第1天 (欢迎)](flow_img_7 524)', { kind: 'picture', name: 'flow_img_7', alt: '第1天 (欢迎)', width: 524 }],
  ['<https://a.example/省钱?b=1>', { kind: 'link', address: 'https://a.example/省钱?b=1' }],
])('parses %s', (line, block) => {
  expect(articleBlocks(`\n  ${line}\n\n`)).toEqual([block])
})
