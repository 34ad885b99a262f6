import { expect, it, vi } from 'vitest'
import { byPhoneClock, noteServerTime } from './gatewayClock'
import { type BwcPlanInfo, planButton, signupEnd, takenWidth, tidyRules } from './plan'

it.each([
  [{ restStock: 0, totalStock: 50 }, 100],
  [{ restStock: 49, totalStock: 50 }, 8],
  [{ restStock: '30', totalStock: '50' }, 40],
  [{ restStock: 3 }, 60],
  [{ totalStock: 50 }, 0],
])('fills the bar for %o to %i percent', (plan, width) => {
  expect(takenWidth({ planId: 1, ...plan })).toBe(width)
})

it.each<[string, BwcPlanInfo, text: string, isOff: boolean]>([
  ['places are left', { plan: { planId: 1, restStock: 3 } }, '立即报名', false],
  ['no places are left', { plan: { planId: 1, restStock: 0 } }, '已抢完', true],
  [
    'the user signed up',
    { buttonStatus: 'signed', localSignup: { planId: '1' }, plan: { planId: 1, restStock: 3 } },
    '查看报名',
    false,
  ],
  [
    'the user signed up for another plan',
    { buttonStatus: 'signed', localSignup: { planId: 2 }, plan: { planId: 1, restStock: 3 } },
    '立即报名',
    false,
  ],
  [
    'the user has reached the daily limit',
    { buttonStatus: 'daily_limit', plan: { planId: 1, restStock: 3 } },
    '今日已达上限',
    true,
  ],
])('shows the right button when %s', (_, info, text, isOff) => {
  expect(planButton(info)).toMatchObject({ text, isOff })
})

it('calculates the end of the sign-up by the gateway’s clock, even if the phone’s clock is wrong', () => {
  vi.useFakeTimers({ now: 5_000_000_000 })
  expect(signupEnd({ planId: 1, endTime: 5_000_100 }) - Date.now()).toBe(100_000)
  expect(signupEnd({ planId: 1 })).toBe(0)
  noteServerTime(1_000_000)
  expect(signupEnd({ planId: 1, endTime: 1_000_100 }) - Date.now()).toBe(100_000)
  noteServerTime(5_000_600)
  noteServerTime(null)
  expect(byPhoneClock(5_000_700_000) - Date.now()).toBe(100_000)
  noteServerTime(5_000_000)
  vi.useRealTimers()
})

it('removes only the gaps between paragraphs from the rules', () => {
  const rules = '<p style="color:red">一</P>\n<br>\n<BR/><p>二<br>三<br /> <br>四</p>'
  expect(tidyRules(rules)).toBe('<p style="color:red">一</P><p>二<br>三<br/>四</p>')
})
