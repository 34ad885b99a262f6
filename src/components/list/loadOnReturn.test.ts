import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { watchRequest } from '../../../test/watchRequest'

it.each([
  ['a list comes by itself', '/pages/ranking/single', '/api/goodsDetail/getHotSalesRanking', true],
  ['so does a page', '/pages/my/set/safe', '/api/user/getAccountSecurityInfo', true],
  // The answer may be that it needs one: closing the login page would open the next.
  ['without a user it waits for a tap', '/pages/ranking/single', '/api/goodsDetail/getHotSalesRanking', false],
] as const)('what has failed, when the user comes back: %s', async (_, path, request, signedIn) => {
  sample.set({ offline: true })
  const asked = watchRequest(request)
  const screen = await openPage(path, { platform: 'JD' }, { signedIn })
  await vi.waitFor(() => expect(screen.text()).toContain('加载失败'))
  await nav.push('/pages/my/help/list')
  sample.set({ offline: false })
  asked()
  await nav.back()
  await flushPromises()
  expect(asked()).toHaveLength(signedIn ? 1 : 0)
  if (signedIn) await vi.waitFor(() => expect(screen.text()).not.toContain('加载失败'))
})
