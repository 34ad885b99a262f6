import { expect, it, vi } from 'vitest'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { watchRequest } from '../../../test/watchRequest'

it.each([
  ['his own code', { customInviteCode: 'MINE' }, /activityId=1&invite_code=MINE$/],
  ['no code', { inviteCode: '' }, /activityId=1$/],
])('the link that a user with %s shares leads to the sprint', async (_, user, address) => {
  sample.set({ user })
  const screen = await openPage('/pages/sprint-activity/index', { activityId: 1 }, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toContain('升级奖励玩法'))
  const asked = watchRequest<{ url: string }>('/api/roz/tbk/genShortUrl')
  await screen.get('.registration-bar button').trigger('click')
  await vi.waitFor(() => expect(screen.text()).toContain('分享活动到'))
  expect(asked()).toEqual([{ url: expect.stringMatching(address) }])
})
