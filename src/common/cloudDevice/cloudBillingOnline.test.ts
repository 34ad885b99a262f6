import { expect, test, vi } from 'vitest'
import { getBillIssueUserBaseInfo } from '@/common/service/cloudDevices'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { ensureCloudBillingOnline } from './cloudBillingOnline'

vi.mock('@/common/service/cloudDevices')

test('asks the user to log in the hosted WeChat only when it is offline, and opens the page for that', async () => {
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
