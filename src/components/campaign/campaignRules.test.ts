import { expect, it } from 'vitest'
import type { CampaignDetail } from '@/common/service/campaigns'
import { campaignPhase, maskNickname, registrationOf } from './campaignRules'

it.each([
  ['starts later', 1001, 2000, 'before'],
  ['starts right now', 1000, 2000, 'during'],
  ['ends right now', 0, 1000, 'during'],
  ['has ended', '1', 999, 'after'],
  ['has no times', '', undefined, 'during'],
  ["has times that can't be parsed", '不限', '长期', 'during'],
])('returns the phase of a campaign that %s', (_, start, end, phase) =>
  expect(campaignPhase(start, end, 1000)).toBe(phase),
)

it.each([
  [' 小橙子 ', '小***子'],
  ['😀大的橙🍊', '😀***🍊'],
  ['小橙', '小***'],
  ['橙', '***'],
  [null, ''],
])('masks %s as %s', (name, shown) => expect(maskNickname(name)).toBe(shown))

it.each<[string, Partial<CampaignDetail>, string, string]>([
  ['works while registration is open', { registerStatus: 0, registerStatusDesc: '未报名' }, '立即报名', ''],
  ['refuses before registration opens', { registerStatus: 0, registerStartTime: 1001 }, '报名未开始', '报名未开始'],
  [
    'refuses after the deadline',
    { registerStatus: 0, registerStatusDesc: '未报名', registerEndTime: 999 },
    '报名已结束',
    '报名已结束',
  ],
  [
    'shows the status text of a registered user',
    { registerStatus: 1, registerStatusDesc: '审核中' },
    '审核中',
    '审核中',
  ],
  ['shows a default text for a registered user without a status text', { registerStatus: 1 }, '您已报名', '您已报名'],
  ['refuses if it is unknown whether the user has registered', { registerStartTime: 900 }, '立即报名', '暂不可报名'],
])('the registration button %s', (_, fields, text, refusal) =>
  expect(registrationOf({ id: 1, ...fields }, 1000)).toMatchObject({ isOffered: true, text, refusal }),
)

it('offers no registration if there is none', () =>
  expect(registrationOf({ id: 1, registerStatusDesc: '' }).isOffered).toBe(false))
