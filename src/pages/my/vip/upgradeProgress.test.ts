import { expect, it } from 'vitest'
import { computeUpgradeProgress } from './upgradeProgress'

const fans = (currentNumber: number, effectiveNumber?: number) => ({ type: 0, currentNumber, effectiveNumber })
const commission = (estimatedCommissionYuan: number, estimatedIncome: number) => ({ type: 1, estimatedCommissionYuan, estimatedIncome })

it.each([
  ['both kinds count half', [fans(7, 10), commission(150, 300)], '60.00'],
  ['more than all is all', [fans(12, 10)], '100.00'],
  ['also beside the other kind', [fans(12, 10), commission(1, 3)], '66.50'],
  ['commission alone', [commission(130, 100)], '100.00'],
  ['nothing yet', [fans(0, 5)], '0.00'],
  ['no target', [fans(3, 0), commission(1, 2)], '25.00'],
  ['a target that the gateway leaves out', [fans(3)], '0.00'],
  ['no conditions', [], '0.00'],
])('%s', (_, conditions, progress) => expect(computeUpgradeProgress(conditions)).toBe(progress))
