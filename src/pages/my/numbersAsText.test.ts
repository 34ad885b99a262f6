import { expect, it, vi } from 'vitest'
import type { PagePath } from '@/router'
import type { QueryInput } from '@/router/types'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'

it.each<[PagePath, string | RegExp, QueryInput?]>([
  ['/pages/my/order', '确认收货时间'],
  ['/pages/my/income/bill', /\+\d/],
  ['/pages/my/set/auth', '已授权'],
  ['/pages/my/set/safe', '已认证'],
  ['/pages/my/vip/index', /\d\/\d+人/],
  ['/pages/platform/wljh-detail', '领券专区', { id: 100, allianceType: 'TAOBAO' }],
])('%s accepts codes that arrive as strings, and 1 for true', async (path, text, query = {}) => {
  sample.set({ numbersAsText: true })
  const screen = await openPage(path, query, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toMatch(text))
})
