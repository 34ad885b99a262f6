import { expect, test, vi } from 'vitest'
import { keptSetting } from '@/common/settings/remoteSetting'
import { loadCoverConfig } from './coverConfig'
import { areAllChosen, changed, chosenGoods, withAll } from './goodsChoice'
import { newReason, reasonKind, reasonProblem } from './reasons'

vi.mock('@/common/settings/remoteSetting', () => ({ keptSetting: vi.fn() }))

test.each([
  ['text', ' ', '', '请输入文字内容'],
  ['text', '好吃', '', ''],
  ['link', '', 'https://a.cn', '请输入链接标题'],
  ['link', '官网', ' ', '请输入链接地址'],
  ['link', '官网', 'www.a.cn', '请输入正确的链接地址'],
  ['link', '官网', ' HTTPS://a.cn', ''],
  ['command', '', '￥a￥', '请输入口令标题'],
  ['command', '口令', '', '请输入口令内容'],
  ['command', '口令', 'https://a.cn', '当前内容是链接，请改选链接类型'],
  ['command', '口令', '￥abcdef￥', ''],
] as const)('a new %s "%s" with "%s": %s', (kind, title, content, problem) => {
  expect(reasonProblem({ kind, title, content })).toBe(problem)
  if (!problem) expect(reasonKind(newReason({ kind, title, content }))).toBe(kind)
})

test('covers and crop boxes that are no use give way to the usual ones', async () => {
  vi.mocked(keptSetting).mockResolvedValue({
    coverList: ['', 'a.png', null],
    qrCodeCropSize: { width: '300', height: '150' },
    coverCropSize: { width: 300, height: 0 },
  })
  expect(await loadCoverConfig()).toEqual({
    coverList: ['a.png'],
    qrCodeCropSize: { width: 300, height: 150 },
    coverCropSize: { width: 375, height: 210 },
    fallbackCover: '',
  })
})

test('the goods chosen last go first; "all" takes back only what is loaded', () => {
  const goods = [...'ABC'].map((originGoodsId) => ({ originGoodsId }))
  const choice = ['C', 'A', 'B'].reduce(changed, [] as readonly string[])
  expect(chosenGoods(choice, goods).map(({ originGoodsId }) => originGoodsId)).toEqual(['B', 'A', 'C'])
  expect(areAllChosen(choice, goods)).toBe(true)
  expect(withAll(['Z', ...choice], goods)).toEqual(['Z'])
  expect(withAll(['Z', 'B'], goods)).toEqual(['Z', 'B', 'A', 'C'])
  expect(chosenGoods(['Z', 'B'], goods)).toEqual([goods[1]])
  expect(areAllChosen([], [])).toBe(false)
})
