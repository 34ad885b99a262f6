import { expect, it, vi } from 'vitest'
import { handedOver } from '@/platform/standIns'
import { goods } from '../../../../gateway/data/goods'
import { openPage } from '../../../../test/openPage'
import { watchRequest } from '../../../../test/watchRequest'

it('a tap on duty-free goods opens them in the shop’s mini program, with the user’s own link', async () => {
  const { originGoodsId } = goods.find(({ allianceType }) => allianceType === 'TXYX')!
  const requests = watchRequest('/api/convertLink/platformLinkConversion')
  const screen = await openPage('/pages/platform/zmrs', {}, { signedIn: true })
  const cards = await vi.waitFor(() => {
    const found = screen.findAll('.goods-card')
    expect(found.length).toBeGreaterThan(0)
    return found
  })
  await cards[0]!.trigger('click')
  await vi.waitFor(() => expect(JSON.stringify(handedOver.at(-1))).toContain('gh_txyx_sample'))
  expect(requests()).toEqual([{ param: `${originGoodsId}_7`, allianceType: 'TXYX', paramType: 0 }])
  vi.restoreAllMocks()
})
