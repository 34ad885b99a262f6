import { afterEach, expect, it, vi } from 'vitest'
import { reactive, watch } from 'vue'
import type { GoodsMaterialSummary } from '@/common/service/sourceGroups'
import * as sourceGroups from '@/common/service/sourceGroups'
import { signIn } from '../../../test/openPage'
import { formatTimeAgo, materialSourceLabel, mergeGoodsMaterials, type RankedGoods, toPromotionLine, withMaterials } from './goodsMaterials'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})
const ask = () => vi.spyOn(sourceGroups, 'batchLatestGoodsMaterials')

it('asks once for each goods item, 50 at a time; one failed batch leaves all as they are', async () => {
  const goods = Array.from({ length: 120 }, (_, place): RankedGoods => ({ originGoodsId: String(place % 110), allianceType: 'JD' }))
  const asked = ask().mockImplementation(async ({ goodsList }) => ({
    data: { list: goodsList.map((key) => ({ ...key, promotionMsg: key.originGoodsId })) as GoodsMaterialSummary[] },
  }))
  await mergeGoodsMaterials(goods)
  expect(asked.mock.calls.map(([{ goodsList }]) => goodsList.length)).toEqual([50, 50, 10])
  expect(goods.every(({ originGoodsId, promotionMsg }) => promotionMsg === originGoodsId)).toBe(true)

  vi.spyOn(console, 'warn').mockImplementation(() => {})
  asked.mockReset().mockResolvedValueOnce({ data: [{ originGoodsId: '0', allianceTypeCode: 'JD', promotionMsg: 'new' }] })
  asked.mockRejectedValueOnce({ code: 500 })
  await mergeGoodsMaterials(goods)
  expect(goods[0]!.promotionMsg).toBe('0')
})

it('what the summary says goes before its material, also a count of 0; other goods keep what they had', async () => {
  const latestMaterial = { promotionMsg: '素材', goodsLink: 'm', roomName: '群', roomCount: 4, publishTimeDesc: '刚刚' }
  ask().mockResolvedValue({ data: [{ originGoodsId: 1, allianceTypeCode: 'JD', latestMaterial, promotionMsg: '摘要', roomCount: 0 }] })
  const goods: RankedGoods[] = [
    { originGoodsId: '1', allianceType: 'JD', promotionMsg: '旧' },
    { originGoodsId: '1', allianceType: 'PDD', promotionMsg: '旧' },
  ]
  await mergeGoodsMaterials(goods)
  expect(goods[0]).toMatchObject({
    latestMaterial,
    promotionMsg: '摘要',
    goodsLink: 'm',
    latestMaterialTimeDesc: '刚刚',
    materialRoomName: '群',
    materialRoomCount: 0,
  })
  expect(goods[1]).toEqual({ originGoodsId: '1', allianceType: 'PDD', promotionMsg: '旧' })
})

it('goods wait 3 s for their materials, and for none while nobody is signed in', async () => {
  vi.useFakeTimers()
  let answer = (_: { data: GoodsMaterialSummary[] }) => {}
  const asked = ask().mockReturnValue(new Promise((done) => (answer = done)))
  const goods: RankedGoods[] = [{ originGoodsId: '1', allianceType: 'JD' }]
  expect(await withMaterials(goods)).toBe(goods)
  expect(asked).not.toHaveBeenCalled()

  signIn()
  const shown = vi.fn()
  void withMaterials(goods).then(shown)
  await vi.advanceTimersByTimeAsync(2900)
  expect(shown).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(200)
  expect(shown).toHaveBeenCalledWith(goods)

  // The rows that show by then draw what comes later.
  const row = vi.fn(() => reactive(goods[0]!).promotionMsg)
  watch(row, () => {}, { flush: 'sync' })
  answer({ data: [{ originGoodsId: '1', allianceTypeCode: 'JD', promotionMsg: '素材' }] })
  await vi.advanceTimersByTimeAsync(0)
  expect(row).toHaveLastReturnedWith('素材')
})

it.each([
  [0, ''],
  ['morgen', ''],
  [-5000, '刚刚'],
  [59_000, '刚刚'],
  [90_000, '2分钟前'],
  [3_600_000, '1小时前'],
  [40 * 3_600_000, '2天前'],
])('an age of %s ms reads "%s"', (age, text) => {
  expect(formatTimeAgo(typeof age === 'number' && age ? Date.now() - age : age)).toBe(text)
})

it.each<[RankedGoods, string]>([
  [{}, ''],
  [{ latestMaterial: {} }, '查看素材'],
  [{ latestMaterial: {}, latestMaterialTimeDesc: '刚刚' }, '刚刚'],
  [{ materialRoomName: '一二三四五六七八九十一', materialRoomCount: 1 }, '来自（一二三四五六七八九十一）源头群'],
  [
    { latestMaterial: { roomName: '一二三四五六七八九十一二' }, latestMaterialTimeDesc: '刚刚', materialRoomCount: 3 },
    '刚刚 | 来自（一二三四五六七八九十一...）等 3 个源头群',
  ],
])('the source of %o', (goods, label) => {
  expect(materialSourceLabel(goods)).toBe(label)
})

it('a material in one line', () => {
  expect(toPromotionLine('<br><p>栗子&nbsp;&lt;大&gt;</p>.<br/>\n 券后9元，<br>手慢无<br>')).toBe('栗子 <大>，券后9元，手慢无')
  expect(toPromotionLine()).toBe('')
})
