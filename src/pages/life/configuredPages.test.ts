import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { handedOver, standIns } from '@/platform/standIns'
import { useLifeStore } from '@/store/modules/life'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { buttonOf, tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'
import { withRideBrand } from './rideBrands'

const detail = '/api/allianceActivity/getActivityDetailV2'
const conversion = '/api/convertLink/platformLinkConversion'

it('hides the share buttons until the chosen tab’s activity has loaded', async () => {
  const converted = watchRequest(conversion)
  const screen = await openPage('/pages/life/elm', {}, { signedIn: true })
  await tapButton(screen, '复制链接')
  await vi.waitFor(() => expect(standIns.clipboard).toContain('/sample/shop/ELEME/13407'))
  expect(converted()).toEqual([{ allianceType: 'ELEME', param: '13407', paramType: 1 }])

  sample.set({ failures: { [detail]: { msg: '繁忙' } } })
  await tapButton(screen, '水果生鲜专场')
  expect(buttonOf(screen, '复制链接')).toBeUndefined()
  await vi.waitFor(() => expect(buttonOf(screen, '重新加载')).toBeDefined())
  expect(buttonOf(screen, '复制链接')).toBeUndefined()
  expect(buttonOf(screen, '分享')).toBeUndefined()

  sample.set({ failures: {} })
  await tapButton(screen, '重新加载')
  await tapButton(screen, '领红包')
  await vi.waitFor(() => expect(handedOver.at(-1)).toContain('gh_eleme_sample'))
  expect(converted()).toEqual([expect.objectContaining({ param: expect.stringMatching(/^2015/) })])
})

it('shows an empty page for a tab that doesn’t exist', async () => {
  const requests = watchRequest(detail)
  const screen = await openPage('/pages/life/elm', { type: 7 }, { signedIn: true })
  await waitForText(screen, '暂无数据')
  expect(requests()).toEqual([])
})

it('sorts takeout by sales or by price, and reverses the price order with each tap', async () => {
  useLifeStore().setLocation({ latitude: 30.28, longitude: 120.15, city: '杭州市' })
  const requests = watchRequest<{ queryParams: object }>('/api/localLifeMeiTuan/getPageSearch')
  const screen = await openPage('/pages/life/mt-takeout', {}, { signedIn: true })
  for (const order of ['价格', '价格', '销售', '价格']) await tapButton(screen, order)
  await flushPromises()
  const orders = requests().map(({ queryParams }) => queryParams)
  const byPrice = (ascDescOrder: unknown) => expect.objectContaining({ sort: 1, ascDescOrder })
  const bySales = expect.objectContaining({ sort: 2, ascDescOrder: '', listTopiId: 2, latitude: '30.280000' })
  expect(orders).toEqual([bySales, byPrice(''), byPrice(2), bySales, byPrice('')])
})

it.each([
  ['滴滴打车和滴滴代驾', '滴滴打车'],
  ['滴滴代驾券', '滴滴代驾'],
  ['特价出行', '花小猪打车'],
])('recognises by the title “%s” that a ride is with %s', (title, name) => {
  expect(withRideBrand({ title }).name).toBe(name)
})
