import { beforeEach, expect, test } from 'vitest'
import { connectSession } from '@/app/session'
import { paths } from '@/common/service/paths'
import { getShareListDetail } from '@/common/service/shareLists'
import { useShareListStore } from '@/store/modules/shareList'
import { goods as sampleGoods } from '../../../../gateway/data/goods'
import { sample } from '../../../../gateway/state'
import { signIn } from '../../../../test/openPage'
import { watchRequest } from '../../../../test/watchRequest'
import { addGoodsToShareList, fetchAllShareListGoods, loadPendingGoodsDetails } from './shareListGoods'
import {
  normalizeDetailGoods,
  normalizeShareListSummary,
  shareListGoodsPrice,
  toShareListGoods,
  toShareListGoodsReq,
} from './shareListRecords'

beforeEach(() => {
  connectSession()
  signIn()
})
const goods = (originGoodsId: string) => toShareListGoods({ originGoodsId, title: `商品${originGoodsId}` })

test('adds new goods once, at the end of the list', async () => {
  const before = (await fetchAllShareListGoods('3')).map(({ originGoodsId }) => originGoodsId)
  expect(before).toHaveLength(45)
  const requests = watchRequest(paths.saveShareList)
  const added = await addGoodsToShareList({ shareListId: '3', goods: [goods(before[40]!), goods('new'), goods('new')] })
  expect(added).toEqual({ skipped: false, added: 1 })
  expect((await fetchAllShareListGoods('3')).map(({ originGoodsId }) => originGoodsId)).toEqual([...before, 'new'])
  expect(await addGoodsToShareList({ shareListId: '3', goods: goods('new') })).toEqual({ skipped: true, added: 0 })
  expect(requests()).toHaveLength(1)
})

test('does not save a list if some of its goods could not be loaded', async () => {
  const requests = watchRequest(paths.saveShareList)
  sample.set({ emptyLists: [paths.getShareListGoodsPage] })
  await expect(addGoodsToShareList({ shareListId: '3', goods: goods('new') })).rejects.toThrow()
  sample.set({ emptyLists: [], failures: { [paths.getShareListGoodsPage]: 500 } })
  await expect(addGoodsToShareList({ shareListId: '3', goods: goods('new') })).rejects.toBeDefined()
  expect(requests()).toEqual([])
  expect((await getShareListDetail({ shareListId: 3 })).data).toMatchObject({ goodsCount: 45 })
})

test('loads the details of pending goods, keeps their reasons, and drops goods that no longer exist', async () => {
  const store = useShareListStore()
  await expect(loadPendingGoodsDetails()).rejects.toThrow('无可添加商品')
  const [item] = sampleGoods
  store.setPendingFromMomentBatch([{ originGoodsId: item!.originGoodsId }, { originGoodsId: 'gone' }], '好物\n真好')
  await loadPendingGoodsDetails()
  expect(store.pendingGoods).toMatchObject([
    { title: item!.title, realPrice: item!.currentPrice, reasons: [{ title: '好物' }, { title: '真好' }] },
  ])
  store.setPendingGoods(goods('gone'))
  await expect(loadPendingGoodsDetails()).rejects.toThrow('商品详情获取失败')
  expect(store.pendingGoods).toHaveLength(1)
})

test.each([
  [{ realPrice: '12.5' }, { realPrice: 12.5, originalPrice: 12.5 }],
  [
    { realPrice: '', currentPrice: 9.9, originalPrice: '20' },
    { realPrice: 9.9, originalPrice: 20 },
  ],
  [{ realPrice: '无' }, { realPrice: 0 }],
  [
    { showCoupon: null, couponAmount: 3 },
    { showCoupon: true, couponPrice: 3 },
  ],
  [
    { showCoupon: false, cashBackAmount: 2 },
    { showCoupon: false, estimatedMoney: 2 },
  ],
  [
    { imageUrls: ['a.png'], coverImage: 'b.png', platformType: 'JD' },
    { image: 'a.png', allianceType: 'JD' },
  ],
])('converts goods with %j to %j', (source, expected) => {
  expect(normalizeDetailGoods({ originGoodsId: '1', ...source } as never)).toMatchObject(expected)
})

test('takes the missing cover and number of goods of a summary from its goods', () => {
  const record = { id: 7, title: '清单', userShareListGoodsList: [{ coverImage: 'a.png' }, {}, {}] }
  expect(normalizeShareListSummary(record)).toMatchObject({
    shareListId: '7',
    listTitle: '清单',
    cover: 'a.png',
    goodsCount: 3,
  })
})

test('sends the first reason as a text, too, and a typed price as a number', () => {
  const item = { ...goods('1'), realPrice: '9.90', reasons: [{ id: 'a', type: 'text' as const, title: '好吃' }] }
  expect(toShareListGoodsReq(item)).toMatchObject({ reasonContent: '好吃', realPrice: 9.9 })
  expect(toShareListGoodsReq(item)).not.toHaveProperty('link')
  expect(
    [{ realPrice: '' }, { realPrice: 0, currentPrice: 5 }, { realPrice: '', currentPrice: 5 }].map(shareListGoodsPrice),
  ).toEqual([0, 0, 5])
})
