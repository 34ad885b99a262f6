import { beforeEach, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import * as convertLink from '@/common/service/convertLink'
import type { DailyReportItem } from '@/common/service/dailyReports'
import { searchGoods } from '../../../gateway/data/goods'
import { signIn } from '../../../test/openPage'
import { copiedLines, extractCouponUrl, postingOf } from './dailyReports'

const [tmall] = searchGoods({ platform: 'TIANMAO' })
const command = expect.stringMatching(/^8\$\w+\$:\/\/ CZ0001$/)
const coupon = 'https://a.example/coupon'
const report: DailyReportItem = {
  platformType: 'TIANMAO',
  content: [
    { content: '早安' },
    { content: '行李箱', item_id: tmall!.originGoodsId },
    { coupon_url: `领券 ${coupon} 每天` },
  ],
}

beforeEach(() => {
  connectSession()
  signIn()
})

it("copies a report with the user's own links, and posts it with its texts and goods", async () => {
  // The gateway finds no goods for this coupon, so its link stays unchanged.
  expect(await copiedLines(report)).toEqual(['早安', command, coupon])
  expect(await postingOf(report)).toEqual({
    content: ['早安', '行李箱', coupon],
    imgList: [],
    goods: [{ allianceType: 'TIANMAO', originGoodsId: tmall!.originGoodsId }],
  })
})

it('converts the link of a coupon', async () => {
  expect(await copiedLines({ content: [{ coupon_url: `先领券 ${location.origin}${tmall!.goodsUrl} 再买` }] })).toEqual([
    command,
  ])
})

it('does not copy a report when the link of one of its goods is missing', async () => {
  vi.spyOn(convertLink, 'platformLinkConversion').mockResolvedValueOnce({ data: {} })
  expect(await copiedLines(report)).toBeUndefined()
})

it.each([
  ['领券 http://a.example/1?x=，券\n再买', 'http://a.example/1?x=，券'],
  [' 口令 ', '口令'],
  [undefined, ''],
])('extracts from %s the link %s', (text, url) => {
  expect(extractCouponUrl(text)).toBe(url)
})
