import { expect, test, vi } from 'vitest'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

test('removes goods from the favourites, and changes nothing if the request fails', async () => {
  const deleted = watchRequest<{ ids: number[] }>('/api/userGoodsCollection/delete')
  const screen = await openPage('/pages/my/collect', {}, { signedIn: true })
  const tap = (text: string) => tapButton(screen, text)
  const titles = () => screen.findAll('.goods-row .goods-title').map((title) => title.text())
  await tap('管理')
  const before = titles()
  await tap('取消收藏')
  await waitForText(screen, '请选择商品')
  expect(deleted()).toEqual([])

  await tap('全选(0件)')
  await tap(`取消(${before.length}件)`)
  await screen.findAll('.goods-row')[1]!.trigger('click')
  sample.set({ failures: { '/api/userGoodsCollection/delete': 500 } })
  await tap('取消收藏')
  await vi.waitFor(() => expect(deleted()).toHaveLength(1))
  await vi.waitFor(() => expect(screen.find('.van-button--loading').exists()).toBe(false))
  expect(titles()).toEqual(before)
  expect(screen.text()).toContain('全选(1件)')

  sample.set({ failures: {} })
  // A second tap is ignored for a moment after the first one, so this taps until it works.
  await vi.waitFor(async () => {
    await tap('取消收藏')
    expect(deleted()).toHaveLength(1)
  })
  await waitForText(screen, '已取消收藏')
  expect(titles()).toEqual(before.filter((_, index) => index !== 1))
  await tap('管理')
  expect(screen.text()).toContain('全选(0件)')
})
