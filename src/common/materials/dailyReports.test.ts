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
  content: [{ content: '早安' }, { content: '行李箱', item_id: tmall!.originGoodsId }, { coupon_url: `领券 ${coupon} 每天` }],
}

beforeEach(() => {
  connectSession()
  signIn()
})

it("is copied with the user's own links, and posted with its texts and the goods beside them", async () => {
  // The gateway knows no goods of this coupon: its link stays as it came.
  expect(await copiedLines(report)).toEqual(['早安', command, coupon])
  expect(await postingOf(report)).toEqual({
    content: ['早安', '行李箱', coupon],
    imgList: [],
    goods: [{ allianceType: 'TIANMAO', originGoodsId: tmall!.originGoodsId }],
  })
})

it('converts the coupon', async () => {
  expect(await copiedLines({ content: [{ coupon_url: `先领券 ${location.origin}${tmall!.goodsUrl} 再买` }] })).toEqual([command])
})

it('is not copied while one of its goods has no link', async () => {
  vi.spyOn(convertLink, 'platformLinkConversion').mockResolvedValueOnce({ data: {} })
  expect(await copiedLines(report)).toBeUndefined()
})

it.each([
  ['领券 http://a.example/1?x=，券\n再买', 'http://a.example/1?x=，券'],
  [' 口令 ', '口令'],
  [undefined, ''],
])('finds in %s the link %s', (text, url) => {
  expect(extractCouponUrl(text)).toBe(url)
})
