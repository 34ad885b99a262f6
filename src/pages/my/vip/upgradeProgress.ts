import Big from 'big.js'
import type { UpgradeCondition } from '@/common/service/account'

/** How much of a condition is reached, and what it asks for. None for a kind that the app doesn't know. */
export function reachedOf(condition: UpgradeCondition): { reached: number; target: number } | undefined {
  const { type, currentNumber, effectiveNumber, estimatedCommissionYuan, estimatedIncome } = condition
  if (String(type) === '0') return { reached: currentNumber || 0, target: effectiveNumber || 0 }
  if (String(type) === '1') return { reached: estimatedCommissionYuan || 0, target: estimatedIncome || 0 }
}

/** 1 is all of it; more is possible. Without a target nothing counts as reached. */
export function ratioOf(condition: UpgradeCondition): Big {
  const { reached = 0, target = 0 } = reachedOf(condition) ?? {}
  return Number(target) ? new Big(reached).div(target) : new Big(0)
}

/** Of one way to the next level, in percent with two decimals. */
export function computeUpgradeProgress(conditions: readonly UpgradeCondition[] = []): string {
  // Of two conditions of one kind the later one counts.
  const ratios = new Map(
    conditions.map((condition) => {
      const ratio = ratioOf(condition).round(2)
      return [String(condition.type), ratio.gt(1) ? new Big(1) : ratio]
    }),
  )
  const [fans, commission] = [ratios.get('0'), ratios.get('1')]
  const none = new Big(0)
  if (conditions.length === 2)
    return (fans ?? none)
      .plus(commission ?? none)
      .div(2)
      .times(100)
      .toFixed(2)
  return (conditions.length === 1 ? (fans ?? commission ?? none) : none).times(100).toFixed(2)
}
