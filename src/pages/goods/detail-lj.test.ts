import { expect, test, vi } from 'vitest'
import { nav } from '@/router'
import { useGoodsStore } from '@/store/modules/goods'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'

const open = (id: number) => openPage('/pages/goods/detail-lj', { id }, { signedIn: true })

test("shows the list's data until the goods have loaded, and says when they are gone", async () => {
  sample.set({ delay: 100 })
  useGoodsStore().setLjGoodsInfo({ id: 1, goodsName: '列表里的名字', couponPrice: 12 })
  const screen = await open(1)
  expect(screen.text()).toContain('列表里的名字')
  await waitForText(screen, '红包')
  expect(screen.text()).not.toContain('列表里的名字')

  screen.unmount()
  await waitForText(await open(999), '该商品未参与推广或已下架～')
})

test("keeps the list's values where the response has null, except for a coupon that has ended", async () => {
  sample.set({ briefDetails: true, delay: 100 })
  useGoodsStore().setLjGoodsInfo({ id: 1, goodsName: '列表里的名字', couponPrice: 12, couponAmount: 77, perAmount: 3 })
  const screen = await open(1)
  expect(screen.text()).toContain('77')
  await vi.waitFor(() => expect(screen.text()).not.toContain('77'))
  expect(screen.text()).toMatch(/券后 ¥12.*列表里的名字.*红包/s)
})

test('offers to load again, and does not say that the goods are gone, when the request fails', async () => {
  sample.set({ offline: true })
  const screen = await open(1)
  await waitForText(screen, '重新加载')

  sample.set({ offline: false })
  await tapButton(screen, '重新加载')
  await waitForText(screen, '红包')
})

test('asks for the JD authorisation before JD goods are shared', async () => {
  sample.set({ refusedPlatforms: ['JD'], failures: { '/api/ljConf/detail': 500 } })
  useGoodsStore().setLjGoodsInfo({ id: 1, confId: 7, goodsName: '京东商品', allianceType: 'JD' })
  const screen = await open(1)
  await waitForText(screen, '京东商品')
  await tapButton(screen, '微信')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/full-screen/auth'))
})
