import { expect, test, vi } from 'vitest'
import { query } from '@/common/service/client'
import { cleanConfig, type PersonalGuideConfig, queryPersonalGuideConfig, replacementProblem } from './personalGuide'

vi.mock('@/common/service/client', () => ({ query: vi.fn() }))

test.each([null, {}, { convertLinkEnabled: null }])('replaces links by default when %j is stored', async (data) => {
  vi.mocked(query).mockResolvedValue({ data })
  expect(await queryPersonalGuideConfig()).toMatchObject({ convertLinkEnabled: 1, filterImageEnabled: 0 })
})

const config = (rows: [string, string][], words: string[] = []): PersonalGuideConfig => ({
  convertLinkEnabled: 1,
  convertFailStrategy: 0,
  followEveryoneEnabled: 0,
  filterParagraphEnabled: 0,
  filterImageEnabled: 0,
  filterStickerEnabled: 0,
  keywordReplace: rows.map(([keyword_content, replace_content]) => ({ keyword_content, replace_content })),
  sensitiveWord: words.map((word) => ({ word })),
})

test.each<[[string, string][], string | undefined]>([
  [
    [
      ['a', 'b'],
      [' ', ''],
    ],
    undefined,
  ],
  [[['a', ' ']], '请检查关键词是否完整'],
  [[[' ', 'b']], '请检查关键词是否完整'],
  [
    [
      ['a', 'b'],
      [' a ', 'c'],
    ],
    '关键词左侧不能重复',
  ],
])('for the replacements %j, the problem is %s', (rows, problem) => {
  expect(replacementProblem(config(rows))).toBe(problem)
})

test('trims words and removes empty rows before sending', () => {
  const { keywordReplace, sensitiveWord } = cleanConfig(
    config(
      [
        [' a ', 'b'],
        [' ', ''],
      ],
      [' x ', '  '],
    ),
  )
  expect({ keywordReplace, sensitiveWord }).toEqual({
    keywordReplace: [{ keyword_content: 'a', replace_content: 'b' }],
    sensitiveWord: [{ word: 'x' }],
  })
})
