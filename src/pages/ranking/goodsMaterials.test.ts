import { afterEach, expect, it, vi } from 'vitest'
import { reactive, watch } from 'vue'
import type { GoodsMaterialSummary } from '@/common/service/sourceGroups'
import * as sourceGroups from '@/common/service/sourceGroups'
import { signIn } from '../../../test/openPage'
import {
  formatTimeAgo,
  materialSourceLabel,
  mergeGoodsMaterials,
  type RankedGoods,
  toPromotionLine,
  withMaterials,
} from './goodsMaterials'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})
const spyOnRequest = () => vi.spyOn(sourceGroups, 'batchLatestGoodsMaterials')

it('requests each goods item once, 50 at a time, and changes nothing if a batch fails', async () => {
  const goods = Array.from(
    { length: 120 },
    (_, index): RankedGoods => ({ originGoodsId: String(index % 110), allianceType: 'JD' }),
  )
  const requests = spyOnRequest().mockImplementation(async ({ goodsList }) => ({
    data: { list: goodsList.map((key) => ({ ...key, promotionMsg: key.originGoodsId })) as GoodsMaterialSummary[] },
  }))
  await mergeGoodsMaterials(goods)
  expect(requests.mock.calls.map(([{ goodsList }]) => goodsList.length)).toEqual([50, 50, 10])
  expect(goods.every(({ originGoodsId, promotionMsg }) => promotionMsg === originGoodsId)).toBe(true)

  vi.spyOn(console, 'warn').mockImplementation(() => {})
  requests
    .mockReset()
    .mockResolvedValueOnce({ data: [{ originGoodsId: '0', allianceTypeCode: 'JD', promotionMsg: 'new' }] })
  requests.mockRejectedValueOnce({ code: 500 })
  await mergeGoodsMaterials(goods)
  expect(goods[0]!.promotionMsg).toBe('0')
})

it('prefers the fields of a summary to those of its material, even a count of 0, and leaves other goods unchanged', async () => {
  const latestMaterial = { promotionMsg: '素材', goodsLink: 'm', roomName: '群', roomCount: 4, publishTimeDesc: '刚刚' }
  spyOnRequest().mockResolvedValue({
    data: [{ originGoodsId: 1, allianceTypeCode: 'JD', latestMaterial, promotionMsg: '摘要', roomCount: 0 }],
  })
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

it('waits up to 3 s for the materials of the goods, but loads none for guests', async () => {
  vi.useFakeTimers()
  let answer = (_: { data: GoodsMaterialSummary[] }) => {}
  const requests = spyOnRequest().mockReturnValue(new Promise((done) => (answer = done)))
  const goods: RankedGoods[] = [{ originGoodsId: '1', allianceType: 'JD' }]
  expect(await withMaterials(goods)).toBe(goods)
  expect(requests).not.toHaveBeenCalled()

  signIn()
  const shown = vi.fn()
  void withMaterials(goods).then(shown)
  await vi.advanceTimersByTimeAsync(2900)
  expect(shown).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(200)
  expect(shown).toHaveBeenCalledWith(goods)

  // Materials that arrive later appear in the rows that already show.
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
])('formats an age of %s ms as "%s"', (age, text) => {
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
])('describes the source of %o', (goods, label) => {
  expect(materialSourceLabel(goods)).toBe(label)
})

it('puts the text of a material into one line', () => {
  expect(toPromotionLine('<br><p>栗子&nbsp;&lt;大&gt;</p>.<br/>\n 券后9元，<br>手慢无<br>')).toBe(
    '栗子 <大>，券后9元，手慢无',
  )
  expect(toPromotionLine()).toBe('')
})
