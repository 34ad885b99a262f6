import Big from 'big.js'
import type { UpgradeCondition } from '@/common/service/account'

/**
 * Returns how much of a condition has been reached, and its target. Undefined for a kind of condition
 * that the app doesn't know.
 */
export function reachedOf(condition: UpgradeCondition): { reached: number; target: number } | undefined {
  const { type, currentNumber, effectiveNumber, estimatedCommissionYuan, estimatedIncome } = condition
  if (String(type) === '0') return { reached: currentNumber || 0, target: effectiveNumber || 0 }
  if (String(type) === '1') return { reached: estimatedCommissionYuan || 0, target: estimatedIncome || 0 }
}

/**
 * Returns how much of a condition has been reached: 1 is all of it, and it can be more. Without
 * a target it is always 0.
 */
export function ratioOf(condition: UpgradeCondition): Big {
  const { reached = 0, target = 0 } = reachedOf(condition) ?? {}
  return Number(target) ? new Big(reached).div(target) : new Big(0)
}

/** Returns the progress on one way to the next level, in percent with two decimals. */
export function computeUpgradeProgress(conditions: readonly UpgradeCondition[] = []): string {
  // If two conditions have the same kind, only the later one counts.
  const ratios = new Map(
    conditions.map((condition) => {
      const ratio = ratioOf(condition).round(2)
      return [String(condition.type), ratio.gt(1) ? new Big(1) : ratio]
    }),
  )
  // There are one or two conditions. With any other number, the progress isn't known.
  if (conditions.length !== 1 && conditions.length !== 2) return '0.00'
  const fans = ratios.get('0') ?? new Big(0)
  const commission = ratios.get('1') ?? new Big(0)
  return fans.plus(commission).div(conditions.length).times(100).toFixed(2)
}
