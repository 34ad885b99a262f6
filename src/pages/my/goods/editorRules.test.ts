import { expect, test, vi } from 'vitest'
import { cachedSetting } from '@/common/settings/remoteSetting'
import { loadCoverConfig } from './coverConfig'
import { areAllChosen, chosenGoods, toggleAllGoods, toggleGoods } from './goodsChoice'
import { newReason, reasonKind, reasonProblem } from './reasons'

vi.mock('@/common/settings/remoteSetting', () => ({ cachedSetting: vi.fn() }))

test.each([
  ['text', ' ', '', '请输入文字内容'],
  ['text', '好吃', '', undefined],
  ['link', '', 'https://a.cn', '请输入链接标题'],
  ['link', '官网', ' ', '请输入链接地址'],
  ['link', '官网', 'www.a.cn', '请输入正确的链接地址'],
  ['link', '官网', ' HTTPS://a.cn', undefined],
  ['command', '', '￥a￥', '请输入口令标题'],
  ['command', '口令', '', '请输入口令内容'],
  ['command', '口令', 'https://a.cn', '当前内容是链接，请改选链接类型'],
  ['command', '口令', '￥abcdef￥', undefined],
] as const)(
  'checks a new reason (%s) with the title "%s" and the content "%s": %s',
  (kind, title, content, problem) => {
    expect(reasonProblem({ kind, title, content })).toBe(problem)
    if (!problem) expect(reasonKind(newReason({ kind, title, content }))).toBe(kind)
  },
)

test('drops invalid covers and replaces invalid crop sizes with the defaults', async () => {
  vi.mocked(cachedSetting).mockResolvedValue({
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

test('puts the goods chosen last first, and only changes loaded goods when all are chosen or unchosen', () => {
  const goods = [...'ABC'].map((originGoodsId) => ({ originGoodsId }))
  const choice = ['C', 'A', 'B'].reduce(toggleGoods, [] as readonly string[])
  expect(chosenGoods(choice, goods).map(({ originGoodsId }) => originGoodsId)).toEqual(['B', 'A', 'C'])
  expect(areAllChosen(choice, goods)).toBe(true)
  expect(toggleAllGoods(['Z', ...choice], goods)).toEqual(['Z'])
  expect(toggleAllGoods(['Z', 'B'], goods)).toEqual(['Z', 'B', 'A', 'C'])
  expect(chosenGoods(['Z', 'B'], goods)).toEqual([goods[1]])
  expect(areAllChosen([], [])).toBe(false)
})
