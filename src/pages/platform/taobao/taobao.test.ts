import { flushPromises, type VueWrapper } from '@vue/test-utils'
import { afterEach, expect, it, test, vi } from 'vitest'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'
import { nextFlashSale } from './taobaoHome'

afterEach(() => {
  vi.restoreAllMocks()
})

const watchParams = (path: string) => {
  const requests = watchRequest<{ queryParams: object }>(path)
  return () => requests().map(({ queryParams }) => queryParams)
}
async function tap(screen: VueWrapper, name: string) {
  await tapButton(screen, name)
  await flushPromises()
}
const waitForRows = (screen: VueWrapper) =>
  vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(0))

test('tapping another tab or sort order loads other goods, tapping the current one does not', async () => {
  const requests = watchParams('/api/roz/taoBao/queryRemoteFreeShippingGoods')
  const screen = await openPage('/pages/platform/tb-pyby')
  await waitForRows(screen)
  expect(requests()).toEqual([{ goodsType: 0, searchType: 1 }])
  for (const name of ['综合', '全部', '券后价', '券后价', '券后价', '销量', '女装']) await tap(screen, name)
  expect(requests()).toEqual([
    { goodsType: 0, searchType: 2 },
    { goodsType: 0, searchType: 3 },
    { goodsType: 0, searchType: 2 },
    { goodsType: 0, searchType: 4 },
    { goodsType: 1, searchType: 4 },
  ])
})

test('the home page retries categories that failed to load, and applies a price limit to all of them', async () => {
  sample.set({ failures: { '/api/roz/taoBao/queryClassification': 500 } })
  const requests = watchParams('/api/roz/taoBao/queryGoodsWaterfall')
  const screen = await openPage('/pages/platform/tb')
  await waitForText(screen, '重新加载')
  sample.set({ failures: {} })
  await tap(screen, '重新加载')
  await waitForRows(screen)
  await tap(screen, '食品零食')
  await waitForRows(screen)
  requests()

  await tap(screen, '筛选')
  await screen.get('[placeholder=自定最低价]').setValue('20.')
  await screen.get('form.price-filter').trigger('submit')
  await waitForRows(screen)
  await tap(screen, '美妆护肤')
  await waitForRows(screen)
  const limits = { searchType: 0, leaveType: 1, priceLowerLimit: 20 }
  expect(requests()).toEqual([
    { ...limits, goodsType: 2 },
    { ...limits, goodsType: 1 },
  ])
})

test('a new search resets the lists of all sort orders, and only sorting by price reloads every time', async () => {
  const requests = watchParams('/api/roz/taoBao/querySearchGoodsWaterfall')
  const screen = await openPage('/pages/platform/tb-search', { keyword: '茶' })
  await waitForRows(screen)
  for (const name of ['销量', '价格', '价格', '综合', '价格', '销量', '综合']) await tap(screen, name)
  expect(requests().map((params) => Object.values(params))).toEqual([0, 3, 2, 1, 2].map((sort) => [sort, '茶']))
  await screen.get('input').setValue('100%')
  await screen.get('form').trigger('submit')
  await tap(screen, '销量')
  expect(requests()).toEqual([0, 3].map((searchType) => ({ searchType, keyword: '100%' })))
})

it('returns the start of the first flash sale that has not begun', () => {
  const slot = (status: number, ddqTime?: string) => ({ status, ddqTime })
  const times = [slot(0, '2027-01-02 08:00:00'), slot(2, '2027-01-02 10:00:00'), slot(2, '2027-01-02 12:00:00')]
  expect(nextFlashSale({ flashSaleGoodsTimeRespDTOList: times })).toBe(new Date('2027-01-02T10:00:00').getTime())
  expect(
    [null, {}, { flashSaleGoodsTimeRespDTOList: [slot(1, '2027-01-02 08:00:00'), slot(2)] }].map(nextFlashSale),
  ).toEqual([0, 0, 0])
})
