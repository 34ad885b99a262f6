import { expect, it, vi } from 'vitest'
import { createConversionLink } from '@/common/service/convertLink'
import { pastedGoods } from './pastedGoods'

vi.mock('@/common/service/convertLink', () => ({ createConversionLink: vi.fn() }))
const answer = (data: unknown) => vi.mocked(createConversionLink).mockResolvedValue({ data } as never)

it('maps the field names of all platforms to the same fields', async () => {
  answer({
    successCount: 1,
    textUrl: '我的链接',
    goodsList: [
      { goodsId: 77, goodsName: '茶杯', goodsImg: 'a.png', couponPrice: 19.9, couponAmount: 5, adCode: 'x' },
      { originGoodsId: '8', goodsId: '9', title: '茶壶', image: 'b.png', currentPrice: 30, couponPrice: 25 },
      { title: '没有编号', image: 'c.png' },
    ],
  })
  expect(await pastedGoods('看看', 'LJ_CREATE')).toEqual({
    goods: [
      { originGoodsId: '77', title: '茶杯', image: 'a.png', currentPrice: 19.9, couponAmount: 5, adCode: 'x' },
      { originGoodsId: '8', title: '茶壶', image: 'b.png', currentPrice: 30 },
      { originGoodsId: '', title: '没有编号', image: 'c.png' },
    ],
    textUrl: '我的链接',
    unauthorised: undefined,
    hasFailed: false,
  })
  expect(createConversionLink).toHaveBeenCalledWith({ originalText: '看看', scene: 'LJ_CREATE' })
})

it.each([
  [null, { unauthorised: undefined, hasFailed: false }],
  [
    { authInfo: ['PDD', 'JD'], goodsList: null },
    { unauthorised: 'PDD', hasFailed: false },
  ],
  [
    { authInfo: [], successCount: 0, failCount: 2 },
    { unauthorised: undefined, hasFailed: true },
  ],
])('returns no goods for the response %j', async (data, expected) => {
  answer(data)
  expect(await pastedGoods('看看')).toEqual({ goods: [], textUrl: '', ...expected })
})
