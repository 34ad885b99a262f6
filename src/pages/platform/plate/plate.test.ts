import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'
import { plateChannel } from './plate'

afterEach(() => {
  vi.restoreAllMocks()
})

it.each([
  { codes: [5, 0, 1, 2], names: ['综合', '价格', '佣金'], first: 0, hasPrices: true },
  { codes: ['2', '3'], names: ['价格', '销量'], first: 2, hasPrices: true },
  { codes: [3], names: ['销量'], first: 3, hasPrices: false },
  { codes: [9], names: undefined, first: null, hasPrices: false },
  { codes: undefined, names: undefined, first: null, hasPrices: false },
])('creates the sort orders of a plate from the codes $codes', ({ codes, names, first, hasPrices }) => {
  const { sorts, filters, priceLimits } = plateChannel('1', { filterDisplayParam: codes?.map((code) => ({ code })) })
  expect(sorts?.tabs.map(({ name }) => name)).toEqual(names)
  expect([filters?.searchType, Boolean(priceLimits)]).toEqual([first, hasPrices])
})

it('retries a plate that failed to load, and loads other goods for each category and sort order', async () => {
  sample.set({ failures: { '/api/homePage/getBasicConfigurationInformation': 500 } })
  const requests = watchRequest<{ queryParams: object }>('/api/homePage/productPreview')
  const screen = await openPage('/pages/platform/custom', { id: 2 })
  await waitForText(screen, '重新加载')
  expect(requests()).toEqual([])
  sample.set({ failures: {} })
  await tapButton(screen, '重新加载')
  await vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(0))
  for (const name of ['价格', '食品零食', '销量', '销量', '食品零食']) {
    await tapButton(screen, name)
    await flushPromises()
  }
  const plate = { id: '2', goodsType: null, searchType: 1 }
  expect(requests().map(({ queryParams }) => queryParams)).toEqual([
    plate,
    plate,
    { ...plate, goodsType: '食品零食' },
    { ...plate, goodsType: '食品零食', searchType: 3 },
    { ...plate, searchType: 3 },
  ])
})
