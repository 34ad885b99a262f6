import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { nav } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { watchRequest } from '../../../../test/watchRequest'

test('JD’s home page asks for the authorisation once, and reloads the current category when the user returns authorised', async () => {
  sample.set({ user: { jdAuth: 0 } })
  const requests = watchRequest<{ queryParams: { goodsType: number } }>('/api/roz/jd/queryGoodsWaterfall')
  const categories = () => requests().map(({ queryParams }) => queryParams.goodsType)
  const screen = await openPage('/pages/platform/jd', {}, { signedIn: true })
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/full-screen/auth'))
  await nav.back()
  await tapButton(screen, '电器')
  await vi.waitFor(() => expect(categories()).toEqual([1320, 737]))
  await flushPromises()
  expect(nav.topRoute()).toBe('pages/platform/jd')

  // JD's app has authorised the user, but the page that asked for it is still open.
  await nav.push('/pages/full-screen/auth', { platform: 'JD' })
  useUserStore().userInfo.jdAuth = 1
  await flushPromises()
  expect(categories()).toEqual([])
  await nav.back()
  await vi.waitFor(() => expect(categories()).toEqual([737]))
  await tapButton(screen, '食品')
  await flushPromises()
  expect(categories()).toEqual([])
})

test('two quick taps on an activity convert its link once', async () => {
  const converted = watchRequest('/api/convertLink/platformLinkConversion')
  const screen = await openPage('/pages/platform/sn', {}, { signedIn: true })
  await tapButton(screen, '进入会场')
  await tapButton(screen, '进入会场')
  expect(converted()).toHaveLength(1)
})

test('Suning’s home page shows its goods even if its activities fail to load', async () => {
  sample.set({ failures: { '/api/roz/suNing/queryActivityList': 500 } })
  const screen = await openPage('/pages/platform/sn')
  await vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(0))
})
