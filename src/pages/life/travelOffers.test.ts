import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { apiClient } from '@/common/service/client'
import { handedOver, resetStandIns, setStandIns } from '@/platform/standIns'
import { nav } from '@/router'
import { useLifeStore } from '@/store/modules/life'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../gateway/state'
import { openPage, signIn } from '../../../test/openPage'
import { buttonOf, tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'
import { openTravelOffer, priceText } from './travelOffers'

beforeEach(resetStandIns)
type Query = { queryParams: Record<string, unknown> }
const move = (city: string, latitude: number, longitude: number) =>
  useLifeStore().setLocation({ city, latitude, longitude })

it('opens a tab’s mini program instead of a list, and reloads when the user’s place changes', async () => {
  const requests = watchRequest<Query>('/api/travelZone/list')
  const screen = await openPage('/pages/life/lycx', {}, { signedIn: true })
  await waitForText(screen, '定位失败')
  expect(requests().map(({ queryParams }) => queryParams.type)).toEqual(['1'])

  await tapButton(screen, '机票特价')
  await vi.waitFor(() => expect(handedOver).toEqual([expect.stringContaining('gh_tongcheng_sample')]))
  expect(buttonOf(screen, '周边景点')?.attributes('aria-selected')).toBe('true')
  expect(requests()).toEqual([])

  move('杭州市', 30.28, 120.15)
  await waitForText(screen, '杭州')
  expect(requests()).toMatchObject([
    { queryParams: { type: '1', cityName: '杭州市', latitude: '30.280000', longitude: '120.150000' } },
  ])
})

it('shows offers even if the tabs fail to load', async () => {
  sample.set({ failures: { '/api/travelZone/getTabs': 500 } })
  const screen = await openPage('/pages/life/lycx', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(0))
})

it('reloads Tongcheng’s page from its first tab when the city changes', async () => {
  move('杭州市', 30.28, 120.15)
  const screen = await openPage('/pages/life/tc', {}, { signedIn: true })
  await tapButton(screen, '景点门票')
  const requests = vi.spyOn(apiClient, 'request')
  move('苏州市', 31.3, 120.62)
  await vi.waitFor(() => expect(buttonOf(screen, '附近酒店')?.attributes('aria-selected')).toBe('true'))
  await flushPromises()
  expect(requests.mock.calls.slice(-3).map(([{ data }]) => data)).toEqual([
    { city: '苏州市', productType: 10 },
    undefined,
    expect.objectContaining({ queryParams: { type: '0', cityName: '苏州市' } }),
  ])
})

it('locates the user again when the list is reloaded after a failure', async () => {
  setStandIns({ permissions: { '*': 'granted' }, position: { latitude: 30.28, longitude: 120.15 } })
  sample.set({ failures: { '/api/lzv/common/region/info': 500, '/api/localLife/tc/list': 500 } })
  useLifeStore().locationInfo = null
  const located = watchRequest('/api/lzv/common/region/info')
  const screen = await openPage('/pages/life/tc', {}, { signedIn: true })
  await waitForText(screen, '重新加载')
  await vi.waitFor(() => expect(located()).toHaveLength(1))
  sample.set({ failures: {} })
  await tapButton(screen, '重新加载')
  await vi.waitFor(() => expect(useLifeStore().locationInfo?.city).toBe('杭州市'))
})

it('opens an offer in its mini program, as a web page or with the user’s own link', async () => {
  connectSession()
  signIn()
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  await openTravelOffer({ appOriginId: 'gh_a', xccPath: 'pages/a', linkUrl: '/sample/venue' })
  await vi.waitFor(() => expect(handedOver).toEqual([expect.stringContaining('gh_a')]))
  await openTravelOffer({ linkUrl: 'https://a.example/show', itemTitle: '演出' })
  expect(push).toHaveBeenLastCalledWith('/pages/webview/index', { url: 'https://a.example/show', title: '演出' })
  const converted = watchRequest('/api/convertLink/platformLinkConversion')
  await openTravelOffer({ allianceType: 'FEIZHU', originGoodsId: 'A1' })
  expect(converted()).toEqual([{ allianceType: 'FEIZHU', param: 'A1', paramType: 0 }])

  push.mockClear()
  useUserStore().userInfo.taobaoAuth = 0
  await openTravelOffer({ allianceType: 'TAOBAO', linkUrl: '/sample/venue' })
  expect(push.mock.calls.map(([path]) => path)).toEqual(['/pages/full-screen/auth'])
})

it.each([
  [20, { price: 20, miniPrice: 10 }, '20'],
  [undefined, { price: 20, miniPrice: 10 }, '10'],
  ['', { price: '', miniPrice: 10 }, '10起'],
])('formats the price %s of %o as "%s"', (sent, offer, text) => {
  expect(priceText(sent, offer)).toBe(text)
})
