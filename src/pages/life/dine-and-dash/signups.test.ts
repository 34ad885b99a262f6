import { expect, it } from 'vitest'
import { type BwcSignup, deadlineLine, lastButton, progressSteps, refundText, rewardTag } from './signups'

const signup = (fields: Partial<BwcSignup>): BwcSignup => ({ signupId: 1, ...fields })

it.each<[string, Partial<BwcSignup>, onCard: string, onPage: string]>([
  ['paid out', { state: 50, actualCommission: 0, eCommission: 6, rewardAmount: 5 }, '已到账 5元', '实际返现 5元'],
  [
    'paid out with a different reward',
    { state: 50, actualCommission: 4, eCommission: 6, rewardAmount: 5 },
    '已到账 5元',
    '实际返现 4元',
  ],
  [
    'paid out without a reward',
    { state: '50', actualCommission: '4.5', eCommission: 6 },
    '已到账 4.5元',
    '实际返现 4.5元',
  ],
  ['paid out, but the amount is unknown', { state: 50, eCommission: 6 }, '', '预估返现 6元'],
  ['expected', { state: 20, eCommission: 6, rewardAmount: 5 }, '预估返现 6元', '预估返现 6元'],
  ['not calculated yet', { state: 10, commissionType: 1, commission: 8 }, '', '返 8元'],
])('shows the refund on a record and on its page: %s', (_, fields, onCard, onPage) => {
  expect([rewardTag(signup(fields)), refundText(signup(fields))]).toEqual([onCard, onPage])
})

it.each<[Partial<BwcSignup>, string | undefined]>([
  [{ state: 10 }, undefined],
  [{ state: 10, actionButton: 'submit_review' }, '待评价'],
  [{ state: 20, actionButton: 'submit_review', actionUrl: {} }, '去评价'],
  [{ state: 20 }, '订单跟踪中'],
  [{ state: 90, failReason: '超时未下单' }, '超时未下单'],
  [{ state: 90 }, '已失效'],
])('the last card of %o has the button %s', (fields, text) => {
  expect(lastButton(signup(fields))?.text).toBe(text)
})

it('shows a deadline only if the user has something to do', () => {
  const times = { orderDeadline: '2027-01-02 08:30:00', reviewDeadline: '2027-01-03 09:00:00' }
  expect(deadlineLine(signup({ ...times, state: 10 }))).toBe('下单截止：01-02 08:30')
  expect(deadlineLine(signup({ ...times, state: 20, planType: 1 }))).toBe('评价截止：01-03 09:00')
  expect(deadlineLine(signup({ ...times, state: 20 }))).toBe('')
})

it('keeps the completed steps of an invalid sign-up, but marks none as the current one', () => {
  const done = (fields: Partial<BwcSignup>) =>
    progressSteps(signup(fields)).map(({ isDone, isCurrent }) => `${Number(isDone)}${Number(isCurrent)}`)
  const progress = { signup: '2027-01-02 08:00:00', order: '2027-01-02 08:10:00' }
  expect(done({ state: 90, progress })).toEqual(['10', '10', '00', '00', '00'])
  expect(done({ state: 30, progress })).toEqual(['10', '10', '11', '00', '00'])
})
