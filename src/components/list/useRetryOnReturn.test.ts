import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

it.each([
  ['loads a failed list again', '/pages/ranking/single', '/api/goodsDetail/getHotSalesRanking', true],
  ['loads a failed page again', '/pages/my/set/safe', '/api/user/getAccountSecurityInfo', true],
  // The response may be that a login is needed: closing the login page would then open the next one.
  [
    'does not load a failed list again if they are signed out',
    '/pages/ranking/single',
    '/api/goodsDetail/getHotSalesRanking',
    false,
  ],
] as const)('when the user returns, %s', async (_, path, request, signedIn) => {
  sample.set({ offline: true })
  const requests = watchRequest(request)
  const screen = await openPage(path, { platform: 'JD' }, { signedIn })
  await waitForText(screen, '加载失败')
  await nav.push('/pages/my/help/list')
  sample.set({ offline: false })
  requests()
  await nav.back()
  await flushPromises()
  expect(requests()).toHaveLength(signedIn ? 1 : 0)
  if (signedIn) await vi.waitFor(() => expect(screen.text()).not.toContain('加载失败'))
})
