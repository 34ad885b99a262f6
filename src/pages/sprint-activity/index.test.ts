import { expect, it } from 'vitest'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

it.each([
  ['a custom invite code', { customInviteCode: 'MINE' }, /activityId=1&invite_code=MINE$/],
  ['no invite code', { inviteCode: '' }, /activityId=1$/],
])('shares a link to the sprint for a user with %s', async (_, user, address) => {
  sample.set({ user })
  const screen = await openPage('/pages/sprint-activity/index', { activityId: 1 }, { signedIn: true })
  await waitForText(screen, '升级奖励玩法')
  const requests = watchRequest<{ url: string }>('/api/roz/tbk/genShortUrl')
  await screen.get('.registration-bar button').trigger('click')
  await waitForText(screen, '分享活动到')
  expect(requests()).toEqual([{ url: expect.stringMatching(address) }])
})
