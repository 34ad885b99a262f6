import { beforeEach, expect, test, vi } from 'vitest'
import { closePurchase, purchase } from '@/common/purchase/current'
import { apiClient } from '@/common/service/client'
import type { PagePath } from '@/router'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'

beforeEach(() => {
  sample.reset()
  closePurchase()
  purchase.goods = undefined
})

async function openGoods(path: PagePath, query: Record<string, string>) {
  const screen = await openPage(path, query, { signedIn: true })
  await vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(1))
  return screen
}

test.each<[PagePath, Record<string, string>, boolean]>([
  ['/pages/platform/xr0yg', { id: '7' }, true],
  ['/pages/home/search', { keyword: '新人', key: 'ks' }, false],
])(
  '%s: a new user buys the goods that the dialog asked about, not those that they tapped in the meantime',
  async (path, query, notifiesGateway) => {
    const request = vi.spyOn(apiClient, 'request').mockClear()
    const screen = await openGoods(path, query)
    const [first, second] = screen.findAll('article')
    await first!.trigger('click')
    await second!.trigger('click')
    await vi.waitFor(() => expect(screen.get('.van-dialog').text()).toContain('请确认是否消耗补贴次数'))
    await second!.trigger('click')
    await screen.get('.van-dialog__confirm').trigger('click')
    await vi.waitFor(() => expect(purchase.goods?.title).toBe(first!.get('h3').text()))
    expect(request.mock.calls.some(([{ url }]) => url === '/api/homePage/getNewPeopleZeroMoney')).toBe(notifiesGateway)
  },
)

test.each([
  ['the user has already used the subsidy', true, '您的新人首单福利已失效。', '.van-dialog__confirm'],
  ['the user taps beside the dialog', false, '请确认是否消耗补贴次数', '.overlays .van-overlay'],
])('buys nothing when %s', async (_, subsidyIsUsed, text, button) => {
  sample.set({ subsidyIsUsed })
  const screen = await openGoods('/pages/platform/xr0yg', { id: '7' })
  await screen.get('article').trigger('click')
  await vi.waitFor(() => expect(screen.get('.van-dialog').text()).toContain(text))
  await screen.get(button).trigger('click')
  await vi.waitFor(() => expect(screen.get('.van-dialog').isVisible()).toBe(false))
  expect(purchase.goods).toBeUndefined()
})
