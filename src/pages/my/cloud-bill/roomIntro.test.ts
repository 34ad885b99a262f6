import { expect, test } from 'vitest'
import { isMarkup } from './roomIntro'

test.each([
  ['图片\n标题<99元>', false],
  ['只有结尾</p>', false],
  ['<P class="a">标题</P>', true],
  ['<brand>标题', false],
])('detects whether %j is markup: %s', (text, answer) => {
  expect(isMarkup(text)).toBe(answer)
})
