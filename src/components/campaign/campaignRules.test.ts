import { expect, it } from 'vitest'
import type { CampaignDetail } from '@/common/service/campaigns'
import { campaignPhase, maskNickname, registrationOf } from './campaignRules'

it.each([
  ['not yet', 1001, 2000, 'before'],
  ['from its first moment on', 1000, 2000, 'during'],
  ['to its last', 0, 1000, 'during'],
  ['over', '1', 999, 'after'],
  ['without times', '', undefined, 'during'],
  ['with times that can’t be read', '不限', '长期', 'during'],
])('a campaign’s phase: %s', (_, start, end, phase) => expect(campaignPhase(start, end, 1000)).toBe(phase))

it.each([
  [' 小橙子 ', '小***子'],
  ['😀大的橙🍊', '😀***🍊'],
  ['小橙', '小***'],
  ['橙', '***'],
  [null, ''],
])('%s is shown as %s', (name, shown) => expect(maskNickname(name)).toBe(shown))

it.each<[string, Partial<CampaignDetail>, string, string]>([
  ['open', { registerStatus: 0, registerStatusDesc: '未报名' }, '立即报名', ''],
  ['not open yet', { registerStatus: 0, registerStartTime: 1001 }, '报名未开始', '报名未开始'],
  ['closed', { registerStatus: 0, registerStatusDesc: '未报名', registerEndTime: 999 }, '报名已结束', '报名已结束'],
  ['registered', { registerStatus: 1, registerStatusDesc: '审核中' }, '审核中', '审核中'],
  ['registered, without a word for it', { registerStatus: 1 }, '您已报名', '您已报名'],
  ['not known whether registered', { registerStartTime: 900 }, '立即报名', '暂不可报名'],
])('the button to register: %s', (_, fields, text, refusal) =>
  expect(registrationOf({ id: 1, ...fields }, 1000)).toMatchObject({ isOffered: true, text, refusal }),
)

it('offers no registration where there is none', () => expect(registrationOf({ id: 1, registerStatusDesc: '' }).isOffered).toBe(false))
