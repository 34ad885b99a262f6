import { expect, it } from 'vitest'
import { connectSession } from '@/app/session'
import { sample } from '../../../../gateway/state'
import { signIn } from '../../../../test/openPage'
import { watchRequest } from '../../../../test/watchRequest'
import { formatProductPrice, mapGoodsListRow } from './product'
import { productPages, productPlatformOf, recogniseProducts } from './productLibrary'

it.each([
  [39, '39'],
  ['39.9', '39.90'],
  ['', '--'],
  [null, '--'],
  ['12.5起', '12.5起'],
])('formats the price %j as "%s"', (price, text) => {
  expect(formatProductPrice(price)).toBe(text)
})

it('uses the current price as the original price if there is no other', () => {
  const row = {
    goodsId: 5,
    goodsName: '板栗',
    couponPrice: 9.9,
    originalPrice: 0,
    cashbackAmount: '',
    commission: 1.2,
    salesVolume: 12000,
  }
  expect(mapGoodsListRow(row)).toMatchObject({
    originGoodsId: '5',
    originalPrice: '9.90',
    commission: '1.2',
    salesText: '已售1.2万',
  })
})

it('requests Vipshop’s next page with the request id of the previous one', async () => {
  connectSession()
  signIn()
  const requests = watchRequest('/api/ljConf/queryGoodsList')
  const vipshop = productPlatformOf('VIP')
  const loadPage = productPages(vipshop)
  const first = await loadPage({ currentPage: 1, pageSize: 2 }, vipshop.tabs[0]!)
  const second = await loadPage({ currentPage: 2, pageSize: 2 }, vipshop.tabs[0]!)
  expect(requests().map(({ currentPage }) => currentPage)).toEqual([1, 'vip-2'])
  expect(new Set([...first.list!, ...second.list!].map(({ originGoodsId }) => originGoodsId)).size).toBe(4)
})

it('recognises pasted products of the given platform only', async () => {
  connectSession()
  signIn()
  const vipshop = productPlatformOf('vip')
  const { list } = await productPages(vipshop)({ currentPage: 1, pageSize: 1 }, vipshop.tabs[0]!)
  const { goodsUrl, originGoodsId } = list![0]!
  const pasted = `看看 http://localhost${goodsUrl.replace(/^https?:\/\/[^/]+/, '')}`
  expect((await recogniseProducts(pasted, vipshop)).products).toMatchObject([
    { originGoodsId, goodsUrl: expect.stringContaining('/') },
  ])
  expect(await recogniseProducts(pasted, productPlatformOf('jd'))).toEqual({
    products: [],
    problem: '识别到的商品不属于当前平台',
  })
  expect(await recogniseProducts('你好', vipshop)).toEqual({ products: [], problem: '未识别到商品' })
  sample.set({ offline: true })
  expect(await recogniseProducts(pasted, vipshop)).toEqual({ problem: '网络错误,请求超时' })
})
