import { expect, test, vi } from 'vitest'
import { blockedWordChips, formatRelativeTime, withBlockedWords } from './momentSettings'

const chips = (...words: string[]) => words.map((word) => ({ label: word, value: word }))

test.each([
  ['a,b', 'b,a,c', undefined],
  ['x，y', 'x，y,c', undefined],
  [',d,,', 'd,c', undefined],
  ['a,a', 'a,c', '关键词【a】重复了'],
  ['c', 'c', '关键词【c】重复了'],
  [' , ,', 'c', '关键词不能为空'],
])('adds the typed text "%s" to the word c: %s', (typed, words, problem) => {
  expect(withBlockedWords(typed, chips('c'))).toEqual({ chips: chips(...words.split(',')), problem })
})

test('leaves out stored empty words, because they would match everything', () => {
  expect(blockedWordChips({ id: 1, blockKeyword: ',a, ,b' })).toEqual(chips('a', 'b'))
})

test.each([
  [0, '刚刚'],
  [-90, '2分钟前'],
  [3 * 3600, '3小时后'],
  [-14.4 * 86_400, '14天前'],
  [-15 * 86_400, '半个月前'],
  [-180 * 86_400, '半年前'],
  [-400 * 86_400, '1年前'],
])('formats a time %d seconds from now as "%s"', (seconds, text) => {
  vi.useFakeTimers({ now: 1_800_000_000_000 })
  expect(formatRelativeTime(Date.now() + seconds * 1000)).toBe(text)
  vi.useRealTimers()
})
