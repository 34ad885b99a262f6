import { expect, it, vi } from 'vitest'
import { handedOver } from '@/platform/standIns'
import { nav } from '@/router'
import { useGoodsStore } from '@/store/modules/goods'
import { goods } from '../../../../gateway/data/goods'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'

const product = goods.find(({ allianceType }) => allianceType === 'DOUYIN')!
const byPlatform = (platform: string) =>
  goods.find(({ allianceType, selfPurchaseOnly }) => allianceType === platform && !selfPurchaseOnly)!

it('opens goods of the same style in Douyin with the user’s own link', async () => {
  const screen = await openPage(
    '/pages/platform/dy-recommend',
    { productId: product.originGoodsId },
    { signedIn: true },
  )
  await (await vi.waitFor(() => screen.get('article'))).trigger('click')
  await vi.waitFor(() => expect(handedOver.at(-1)).toMatch(/^snssdk1128:/))
})

it('sends no request without a product', async () => {
  const requests = vi.spyOn(globalThis, 'fetch')
  const screen = await openPage('/pages/platform/dy-recommend', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.find('.load-more-empty').exists()).toBe(true))
  expect(requests).not.toHaveBeenCalled()
})

it('shows the goods that were just recommended, and buys them only if their platform is authorised', async () => {
  sample.set({ refusedPlatforms: ['JD'] })
  useGoodsStore().pendingIntentionGoods = [byPlatform('JD'), byPlatform('PDD')]
  const screen = await openPage('/pages/platform/intention', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.findAll('article')).toHaveLength(2))
  const buttons = screen.findAll('button').filter((button) => button.text() === '去购买')
  await buttons[1]!.trigger('click')
  await vi.waitFor(() => expect(handedOver.at(-1)).toMatch(/^pinduoduo:/))

  sample.set({ failures: { '/api/convertLink/platformLinkConversion': 500 } })
  // The button ignores further taps for a second.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000)
  await buttons[1]!.trigger('click')
  await waitForText(screen, '转链失败，请稍后再试')

  await buttons[0]!.trigger('click')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/full-screen/auth'))
  expect(handedOver).toHaveLength(1)
})
