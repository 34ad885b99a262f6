import { expect, it } from 'vitest'
import { type BwcPlan, bwcCommissionLabel, bwcPlanRewardTags, bwcShopButtonState, fractionLeft } from './shops'

const plan = (fields: Partial<BwcPlan>): BwcPlan => ({ planId: 1, ...fields })

it.each<[Partial<BwcPlan>, tags: string, label: string]>([
  [{ commissionType: 1, commission: '12.00', minAmount: '20' }, '满20返12元 无需评价', '满20 返 12元'],
  [{ commissionType: 1, commission: 8, minAmount: 0, planType: 1 }, '返8元 图文反馈', '返 8元'],
  [{ commissionType: 2, ratio: 80, commission: 15 }, '返实付80% 最高返15元 无需评价', '按实付 80% 返，最高返 15元'],
  [{ commissionType: '2', ratio: 80, commission: null }, '返实付80% 无需评价', '按实付 80% 返'],
  [{}, '无需评价', ''],
])('describes the refund for %o', (fields, tags, label) => {
  expect(
    bwcPlanRewardTags(plan(fields))
      .map(({ text }) => text)
      .join(' '),
  ).toBe(tags)
  expect(bwcCommissionLabel(plan(fields))).toBe(label)
})

it('offers a shop’s sign-up as long as one of its plans has places left', () => {
  const planList = [plan({ restStock: 0 }), plan({ restStock: '3' })]
  expect(bwcShopButtonState({ shopOriginId: 1, planList })).toBe('can_sign')
  expect(bwcShopButtonState({ shopOriginId: 1, planList, buttonStatus: 'signed' })).toBe('signed')
  expect(bwcShopButtonState({ shopOriginId: 1, planList: [plan({})] })).toBe('sold_out')
  expect(bwcShopButtonState({ shopOriginId: 1, planList: null })).toBe('sold_out')
})

it('calculates the fraction of places that are left', () => {
  expect(fractionLeft(plan({ restStock: 5, totalStock: '20' }))).toBe(0.25)
  expect(fractionLeft(plan({ restStock: 5, totalStock: 0 }))).toBe(0)
})
