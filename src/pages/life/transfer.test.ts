import { expect, it, vi } from 'vitest'
import { handedOver, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { maskedLoading } from '@/router/loading'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

const conversion = '/api/convertLink/platformLinkConversion'

async function open(query: Record<string, string>) {
  const screen = await openPage('/pages/life/transfer', query, { signedIn: true })
  const tap = (text: string) => tapButton(screen, text)
  return { screen, tap }
}

it('prepares the link again on the next tap after a failure, and ignores links in its query', async () => {
  sample.set({ failures: { [conversion]: { msg: '繁忙' } } })
  const { screen, tap } = await open({ source: 'dyms', schemeUrl: 'evil://a', convertedUrl: 'https://evil.example' })
  await waitForText(screen, '爆品低价秒杀，每日更新')
  await tap('去会场')
  await vi.waitFor(() => expect(maskedLoading()).toBeUndefined())
  expect(screen.text()).toContain('繁忙')
  expect(handedOver).toEqual([])

  sample.set({ failures: {} })
  await tap('复制文案')
  await vi.waitFor(() => expect(standIns.clipboard).toMatch(/^8爆品低价秒杀，每日更新\n3\.07 \w+:\/ 复制打开抖音$/))
  // The button ignores a second tap within a second.
  await vi.waitFor(async () => {
    await tap('去会场')
    expect(handedOver).toEqual([expect.stringContaining('snssdk1128://goods')])
  })
})

it('shows the link after the user has authorised the platform', async () => {
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  const converted = watchRequest(conversion)
  sample.set({ user: { jdAuth: 0 } })
  const { screen } = await open({ source: 'jdwm' })
  await waitForText(screen, '当前未授权，请先进行授权')
  expect(push).toHaveBeenCalledWith('/pages/full-screen/auth', { platform: 'JD' }, expect.anything())
  expect(converted()).toEqual([])

  sample.set({ user: { jdAuth: 1 } })
  await useUserStore().getUserInfo()
  await waitForText(screen, '/sample/shop/JD/')
})
