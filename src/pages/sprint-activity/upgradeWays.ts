import Big from 'big.js'
import type { UpgradeCondition, UpgradePath } from '@/common/service/account'
import { ratioOf, reachedOf } from '@/common/user/upgradeProgress'
import type { PagePath } from '@/router'

export interface UpgradeTask {
  label: string
  progress: string
  /** From 0 to 100. */
  percent: number
  button: string
  page: PagePath
}

export interface UpgradeWay {
  name: string
  tasks: UpgradeTask[]
  /** A text such as "60.00%". */
  progress: string
  isComplete: boolean
}

/** Returns undefined for a condition without a target. */
function taskOf(sent: UpgradeCondition, level: number): UpgradeTask | undefined {
  const isInvite = Number(sent.type) === 0
  const condition = { ...sent, type: isInvite ? 0 : 1, estimatedIncome: sent.estimatedIncome || sent.income }
  const { reached, target } = reachedOf(condition)!
  if (!(Number(target) > 0)) return
  const percent = Math.min(100, Number(ratioOf(condition).times(100)))
  return isInvite
    ? {
        label: `${level === 2 ? '有效直属V2会员' : '有效直邀粉丝'}≥ ${target}人`,
        progress: `${reached}/${target}人`,
        percent,
        button: '去邀请',
        page: '/pages/my/invite/index',
      }
    : {
        label: `当月确认收货预估佣金${target}元`,
        progress: `${reached}/${target}元`,
        percent,
        button: '去推广',
        page: '/pages/ranking/index',
      }
}

/**
 * Returns the ways to the next level for a user of the given level. The list is empty if the
 * rules are for another level.
 */
export function upgradeWaysOf(paths: readonly UpgradePath[], level: number): UpgradeWay[] {
  if (Number(paths[0]?.levelId) !== level) return []
  return paths.flatMap(({ cmUpgradeRuleSubDTOList }, index) => {
    const tasks = (cmUpgradeRuleSubDTOList ?? []).flatMap((condition) => taskOf(condition, level) ?? [])
    if (!tasks.length) return []
    const sum = tasks.reduce((all, { percent }) => all.plus(percent), new Big(0))
    return [
      {
        name: index ? '途径二' : '途径一',
        tasks,
        progress: `${sum.div(tasks.length).toFixed(2)}%`,
        isComplete: tasks.every(({ percent }) => percent >= 100),
      },
    ]
  })
}
