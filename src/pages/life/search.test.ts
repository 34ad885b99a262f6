import type { VueWrapper } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { useLifeStore } from '@/store/modules/life'
import { openPage } from '../../../test/openPage'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

beforeEach(() => {
  vi.restoreAllMocks()
  useLifeStore().setLocation({ latitude: 30.29, longitude: 120.15, city: '杭州市' })
})

const tap = (screen: VueWrapper, name: string) =>
  screen
    .findAll('button')
    .findLast((each) => each.text().startsWith(name))!
    .trigger('click')
async function search(screen: VueWrapper, text: string) {
  await screen.get('input').setValue(text)
  await screen.get('form').trigger('submit')
}

it('searches in the open tab, and again after each change of the tab or the sort order', async () => {
  storage.set('search_life_tags', ['咖啡', '奶茶'])
  const goods = watchRequest('/api/localLifeMeiTuan/getPageSearch')
  const screen = await openPage('/pages/life/search')
  await search(screen, '  ')
  await waitForText(screen, '输入商品标题搜索隐藏优惠券')
  expect(goods()).toEqual([])
  await search(screen, ' 奶茶 ')
  await waitForText(screen, '招牌芋泥波波奶茶')
  expect(storage.get('search_life_tags')).toEqual(['奶茶', '咖啡'])
  expect(goods()).toMatchObject([
    { currentPage: 1, pageSize: 20, queryParams: { keyword: '奶茶', latitude: '30.290000' } },
  ])

  const shops = watchRequest('/api/localLifeElm/getPageSearch')
  await tap(screen, '淘宝闪购')
  await waitForText(screen, '茶小满(杭州')
  expect(shops()).toMatchObject([{ queryParams: { keyword: '奶茶', sort: 0 } }])
  await tap(screen, '销量最多')
  await vi.waitFor(() => expect(shops()).toMatchObject([{ queryParams: { keyword: '奶茶', sort: 3 } }]))
  const again = watchRequest('/api/localLifeMeiTuan/getPageSearch')
  await tap(screen, '美团')
  await vi.waitFor(() => expect(again()).toHaveLength(1))
})

it('finds restaurants of the dine-and-dash programme', async () => {
  const requests = watchRequest('/api/bwc/shop/list')
  const screen = await openPage('/pages/life/search', { tab: 2 })
  await search(screen, '奶茶')
  await waitForText(screen, '个活动')
  expect(requests()).toMatchObject([{ keyword: '奶茶', sort: 'asc', platform: null, pageId: '' }])
  await tap(screen, '距离最近')
  await tap(screen, '距离最近')
  await tap(screen, '距离最近')
  await tap(screen, '高返利')
  await vi.waitFor(() => expect(requests()).toMatchObject([{ keyword: '奶茶', sort: null }]))
})

it('closes a filter menu when its button is tapped again', async () => {
  const screen = await openPage('/pages/life/search', { tab: 2 })
  await search(screen, '奶茶')
  const menu = screen.findAll('button').find((each) => each.text() === '筛选')!
  await menu.trigger('click')
  expect(menu.attributes('aria-expanded')).toBe('true')
  await menu.trigger('click')
  expect(menu.attributes('aria-expanded')).toBe('false')
})

it.each([
  [2, '/api/bwc/shop/list', { mapLat: '30.290000' }],
  [0, '/api/localLifeMeiTuan/getPageSearch', { queryParams: { latitude: '30.290000' } }],
])('searches again once the user’s place is known (tab %i)', async (tab, path, near) => {
  useLifeStore().setLocation({})
  const requests = watchRequest(path)
  const screen = await openPage('/pages/life/search', { tab })
  await search(screen, '查无此店')
  await waitForText(screen, '去授权')
  requests()
  useLifeStore().setLocation({ latitude: 30.29, longitude: 120.15 })
  await vi.waitFor(() => expect(requests()).toMatchObject([near]))
})
