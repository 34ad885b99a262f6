import { flushPromises, type VueWrapper } from '@vue/test-utils'
import { promiseTimeout } from '@vueuse/core'
import { afterEach, beforeEach, describe, expect, it, test, vi } from 'vitest'
import { apiClient } from '@/common/service/client'
import { setStandIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { useSystemStore } from '@/store/modules/system'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../../gateway/state'
import { openPage, signIn } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { searchParams, searchPlatform } from './searchPlatforms'

const { request: send } = apiClient
const request = vi.spyOn(apiClient, 'request')
beforeEach(() => {
  request.mockClear()
})
afterEach(() => {
  sample.reset()
})

/** Returns the searches that were sent since the last call, each with its platform and parameters. */
function searchRequests() {
  const lists = request.mock.calls.flatMap(([{ url, data }]) => {
    const platform = /roz\/(\w+)\//.exec(url)?.[1]
    return platform ? [[platform, (data as { queryParams: object }).queryParams]] : []
  })
  request.mockClear()
  return lists
}
const pages = () => nav.pages().map(({ route }) => route.replace('pages/', ''))
const waitForRows = (screen: VueWrapper) =>
  vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(0))
async function tap(screen: VueWrapper, name: string) {
  await tapButton(screen, name)
  await flushPromises()
}
async function search(screen: VueWrapper, text: string) {
  const input = screen.findAll('input[type=search]').at(-1)!
  await input.setValue(text)
  await input.trigger('submit')
  await flushPromises()
}

describe('the search parameters', () => {
  const options = { sort: 0, hasCoupon: false, owner: false }
  const filters = { priceLowerLimit: '20', priceUpperLimit: '', tmall: 1, freeshipRemoteDistrict: '' } as const
  it.each([
    ['jd', { sort: 0 }, { searchType: '' }],
    ['jd', { sort: 8, owner: true }, { searchType: 5, owner: true }],
    ['pdd', { sort: 8, hasCoupon: true }, { searchType: 14, hasCoupon: 1 }],
    ['dy', { sort: 7 }, { searchType: 7 }],
    ['tb', { sort: 2 }, { searchType: 2, ...filters, deviceType: 'imei', deviceValue: '' }],
    ['zh', {}, { searchType: 0, ...filters, deviceType: 'imei', deviceValue: '' }],
  ])('suit the platform "%s" with %o', (key, changed, sent) => {
    const params = searchParams(searchPlatform(key), { ...options, ...changed }, '茶', filters)
    expect(JSON.parse(JSON.stringify(params))).toEqual({ keyword: '茶', ...sent })
  })
  it('include the advertising id on an iPhone', () => {
    setStandIns({ system: 'ios' })
    useSystemStore().advertisingId = 'idfa-1'
    expect(searchParams(searchPlatform('tb'), options, '茶')).toMatchObject({
      deviceType: 'idfa',
      deviceValue: 'idfa-1',
    })
  })
})

describe('the search history page', () => {
  it('searches for typed text without changing its special characters, and for earlier keywords', async () => {
    storage.set('search_tags', ['茶'])
    const screen = await openPage('/pages/home/search-history', { platform: 'jd' })
    await search(screen, '  ')
    expect(pages()).toEqual(['home/search-history'])
    await search(screen, ' 100%纯棉 a&b ')
    await vi.waitFor(() => expect(nav.pages().at(-1)?.query).toEqual({ keyword: '100%纯棉 a&b', key: 'jd' }))
    await nav.back()
    await tap(screen, '茶')
    await vi.waitFor(() => expect(nav.pages().at(-1)?.query).toEqual({ keyword: '茶', key: 'jd' }))
    expect(storage.get('search_tags')).toEqual(['茶', '100%纯棉 a&b'])
    await nav.back()
    await screen.get('[aria-label=清空]').trigger('click')
  })

  it.each([
    ['shows three hot lists', {}, {}, ['热门活动', '热搜榜', '天猫热搜']],
    ['shows no hot lists when one of them fails', {}, { failures: { '/api/search/getSearchTop': 500 } }, []],
    ['shows no hot lists when opened with the source "review"', { source: 'review' }, {}, []],
  ])('%s', async (_, query, state, names) => {
    sample.set(state)
    const screen = await openPage('/pages/home/search-history', query)
    await waitForText(screen, '连衣裙')
    await vi.waitFor(() => expect(screen.find('.skeleton-list').exists()).toBe(false))
    expect(screen.findAll('.hot-lists header > img').map((heading) => heading.attributes('alt'))).toEqual(names)
  })
})

describe('the results page', () => {
  it('loads each platform when it is shown, reloads for another keyword, and ignores a blank one', async () => {
    const screen = await openPage('/pages/home/search', { keyword: '茶', key: 'dy' })
    await waitForRows(screen)
    await tap(screen, '唯品会')
    await waitForRows(screen)
    expect(searchRequests()).toEqual([
      ['douYin', { keyword: '茶', searchType: 0 }],
      ['wph', { keyword: '茶', searchType: 0 }],
    ])
    await search(screen, ' ')
    expect(toastState.text).toBe('输入商品标题搜索隐藏优惠券')
    expect(searchRequests()).toEqual([])
    await search(screen, '耳机')
    await tap(screen, '抖音')
    expect(searchRequests()).toEqual([
      ['wph', { keyword: '耳机', searchType: 0 }],
      ['douYin', { keyword: '耳机', searchType: 0 }],
    ])
    expect(storage.get('search_tags')).toContain('耳机')
  })

  it('does not reload when the profile is loaded again, as it is at each return to the app', async () => {
    const screen = await openPage('/pages/home/search', { keyword: '茶', key: 'tb' }, { signedIn: true })
    await waitForRows(screen)
    searchRequests()
    await useUserStore().getUserInfo()
    await flushPromises()
    expect(searchRequests()).toEqual([])
  })

  it('sends the chosen price limits to Taobao', async () => {
    const screen = await openPage('/pages/home/search', { keyword: '茶', key: 'tb' })
    await waitForRows(screen)
    searchRequests()
    await tap(screen, '更多')
    await vi.waitFor(() => screen.get('[placeholder=自定最低价]').setValue('20'))
    await screen.get('.price-filter').trigger('submit')
    await vi.waitFor(() =>
      expect(searchRequests()).toMatchObject([['taoBao', { priceLowerLimit: '20', priceUpperLimit: '' }]]),
    )
  })

  test('asks a guest once per visit to log in for JD, and after the login to authorise JD', async () => {
    const screen = await openPage('/pages/home/search', { keyword: '茶', key: 'jd' })
    await vi.waitFor(() => expect(pages()).toEqual(['home/search', 'login/index']))
    await nav.back()
    await waitForRows(screen)
    await tap(screen, '价格')
    await waitForRows(screen)
    await search(screen, '耳机')
    await waitForRows(screen)
    await nav.settled()
    expect(searchRequests()).toHaveLength(3)
    expect(pages()).toEqual(['home/search'])

    sample.set({ refusedPlatforms: ['JD'] })
    signIn()
    await vi.waitFor(() => expect(pages()).toEqual(['home/search', 'full-screen/auth']))
    expect(searchRequests()).toHaveLength(1)
  })

  const offer = '/api/homePage/checkFirstOrderZeroMoneyReceivable'
  test.each([
    ['fails', () => sample.set({ failures: { [offer]: 500 } })],
    ['hangs', () => request.mockImplementation((sent) => (sent.url === offer ? new Promise(() => {}) : send(sent)))],
  ])('shows the goods that were found even when the check for free ones %s', async (_, begin) => {
    toastState.show = false
    begin()
    const screen = await openPage('/pages/home/search', { keyword: '茶', key: 'wph' })
    await waitForRows(screen)
    expect(toastState.show).toBe(false)
    request.mockImplementation(send)
  })

  test.each([
    ['nothing', '新人', 0],
    ['goods just as slowly', '茶', 2100],
  ])(
    'shows free goods for new users when the check for them is slow and the search finds %s',
    async (_, keyword, searchTime) => {
      request.mockImplementation(async (sent) => {
        const isOffer = sent.url === offer
        await promiseTimeout(isOffer ? 2200 : searchTime)
        return send(isOffer ? { ...sent, data: { ...sent.data, keyword: '新人' } } : sent)
      })
      const screen = await openPage('/pages/home/search', { keyword, key: 'tb' })
      await vi.waitFor(() => expect(screen.findAll('.list-xr0yg').length).toBeGreaterThan(0), 10_000)
      request.mockImplementation(send)
    },
  )

  test('shows free goods for new users even when the search fails', async () => {
    sample.set({ failures: { '/api/roz/taoBao/querySearchGoodsWaterfall': 500 } })
    const screen = await openPage('/pages/home/search', { keyword: '新人', key: 'tb' })
    await vi.waitFor(() => expect(screen.findAll('.list-xr0yg').length).toBeGreaterThan(0))
  })

  test('does not open the login page for a platform that the user has already left', async () => {
    sample.set({ delay: 50 })
    const screen = await openPage('/pages/home/search', { keyword: '茶', key: 'jd' })
    await tap(screen, '快手')
    await waitForRows(screen)
    expect(pages()).toEqual(['home/search'])
  })
})
