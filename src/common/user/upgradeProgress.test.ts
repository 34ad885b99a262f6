import { expect, it } from 'vitest'
import { computeUpgradeProgress } from './upgradeProgress'

const fans = (currentNumber: number, effectiveNumber?: number) => ({ type: 0, currentNumber, effectiveNumber })
const commission = (estimatedCommissionYuan: number, estimatedIncome: number) => ({
  type: 1,
  estimatedCommissionYuan,
  estimatedIncome,
})

it.each([
  ['gives both kinds of conditions the same weight', [fans(7, 10), commission(150, 300)], '60.00'],
  ['returns at most 100', [fans(12, 10)], '100.00'],
  ['limits each condition to 100 before it calculates the average', [fans(12, 10), commission(1, 3)], '66.50'],
  ['also returns at most 100 for a commission', [commission(130, 100)], '100.00'],
  ['returns 0 if nothing has been reached yet', [fans(0, 5)], '0.00'],
  ['counts a condition without a target as 0', [fans(3, 0), commission(1, 2)], '25.00'],
  ['counts a condition as 0 if the gateway leaves out its target', [fans(3)], '0.00'],
  ['returns 0 without any conditions', [], '0.00'],
])('%s', (_, conditions, progress) => expect(computeUpgradeProgress(conditions)).toBe(progress))
