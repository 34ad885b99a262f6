import { expect, it } from 'vitest'
import { textLines } from './textLines'

/** Latin characters are half as wide as Chinese ones. */
const measure = (text: string): number =>
  [...text].reduce((sum, character) => sum + (character.charCodeAt(0) < 256 ? 0.5 : 1), 0)

it.each<[text: string, width: number, maxLines: number | undefined, lines: string[]]>([
  ['新鲜水果', 4, 2, ['新鲜水果']],
  ['新鲜水果礼盒装', 4, 2, ['新鲜水果', '礼盒装']],
  ['新鲜水果礼盒装顺丰包邮', 4, 2, ['新鲜水果', '礼盒装…']],
  ['新鲜水果', 3, 1, ['新鲜…']],
  ['手机 iPhone 15 Pro', 5, undefined, ['手机', 'iPhone 15', 'Pro']],
  ['超长abcdefghij', 3, undefined, ['超长ab', 'cdefgh', 'ij']],
  ['买一送一，包邮', 4, undefined, ['买一送', '一，包邮']],
  ['一二三👨‍👩‍👧四', 4, 1, ['一二三…']],
  ['第一行\n第二行', 9, undefined, ['第一行', '第二行']],
  ['第一行\n第二行', 9, 1, ['第一行…']],
  ['买 abcdefgh', 4, 1, ['买 abc…']],
  ['', 4, 2, ['']],
])('breaks "%s" at a width of %d into at most %s lines', (text, width, maxLines, lines) => {
  expect(textLines(text, width, measure, maxLines)).toEqual(lines)
})
