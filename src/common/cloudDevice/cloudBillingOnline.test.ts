import { expect, test, vi } from 'vitest'
import { getBillIssueUserBaseInfo } from '@/common/service/cloudDevices'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { ensureCloudBillingOnline } from './cloudBillingOnline'

vi.mock('@/common/service/cloudDevices')

test('an online WeChat needs no question; one that is offline is logged in on its page', async () => {
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  vi.mocked(getBillIssueUserBaseInfo).mockResolvedValueOnce({ data: { online: 1 } })
  expect(await ensureCloudBillingOnline()).toBe(true)
  for (const login of [false, true]) {
    vi.mocked(getBillIssueUserBaseInfo).mockResolvedValueOnce({ data: null })
    const online = ensureCloudBillingOnline()
    await vi.waitFor(() => expect(questions).toHaveLength(1))
    questions[0]!.answer(login)
    expect(await online).toBe(false)
    expect(push).toHaveBeenCalledTimes(login ? 1 : 0)
  }
  expect(push).toHaveBeenCalledWith('/pages/my/cloud-billing/index')
})
