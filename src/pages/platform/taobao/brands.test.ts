import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { apiClient } from '@/common/service/client'
import { pageStack } from '@/router'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { shownBrandName } from './brands'

afterEach(() => {
  vi.restoreAllMocks()
})

it.each([
  ['Shan/山茶里', '山茶里'],
  ['山茶里/', '山茶里/'],
  [undefined, ''],
])('shows the brand %j as "%s" in lists', (brandName, shown) => {
  expect(shownBrandName({ brandName })).toBe(shown)
})

it('hides the brands of the previous category when new ones fail to load, and retries when the page is pulled down', async () => {
  const screen = await openPage('/pages/platform/tb-pphh')
  const strip = () => screen.findAll('.brand-strip > button').map((brand) => brand.text())
  await vi.waitFor(() => expect(strip()).toHaveLength(20))
  sample.set({ failures: { '/api/roz/taoBao/queryBrandInfo': 500 } })
  await tapButton(screen, '品质男装')
  await vi.waitFor(() => expect(screen.find('.brand-strip').exists()).toBe(false))
  sample.set({ failures: {} })
  screen.getComponent({ name: 'van-pull-refresh' }).vm.$emit('refresh')
  await vi.waitFor(() => expect(strip()).toEqual(['晴川', '北岸', '一禾']))
  expect(screen.text()).not.toContain('-End-')
})

it('keeps the brand’s header when the next page of goods contains no data of the brand', async () => {
  const answers = [{ brandName: 'Shan/山茶里', fansNum: 12345, requestId: 2 }, { requestId: -1 }]
  vi.spyOn(apiClient, 'request').mockImplementation(async () => {
    const resultList = Array.from({ length: 20 }, (_, at) => ({
      originGoodsId: `${answers.length}-${at}`,
      title: '面霜',
    }))
    return { data: { resultList, ...answers.shift() } as never }
  })
  const screen = await openPage('/pages/platform/tb-pphh-detail', { id: 7 })
  await vi.waitFor(() => expect(screen.get('.brand-header').text()).toContain('粉丝：1.23万'))
  pageStack.top()!.events.reachBottom.emit()
  await vi.waitFor(() => expect(answers).toEqual([]))
  await flushPromises()
  expect(screen.get('h2').text()).toBe('Shan/山茶里')
})
