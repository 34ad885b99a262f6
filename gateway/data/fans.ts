import { remember } from '../state'
import { chance } from './chance'
import { earned, teamOrders } from './orders'
import { ago } from './time'
import { team } from './users'

/** The ids of team members whom the user has promoted to V2. */
export const promotedFans = () => remember('raisedFans', () => new Set<string>())

const day = (days: number) => ago({ days }).slice(0, 10)
/**
 * Whether a time is today (0), yesterday (1) or within the given number of days. Without a number, every time matches.
 */
export const isWithin = (days: unknown, time: string): boolean => {
  if (days === null || days === undefined) return true
  return Number(days) < 2 ? time.startsWith(day(Number(days))) : time.slice(0, 10) > day(Number(days))
}

/** The members of the user's team, with what each of them has earned for the user. */
export const fans = (viewerLevel = 1) =>
  team.map((member) => {
    const orders = teamOrders.filter(({ buyerId, status }) => buyerId === member.userId && status !== 2)
    const levelId = promotedFans().has(member.userId) ? 2 : member.levelId
    const { in100, whole } = chance(`contact${member.userId}`)
    const directFanNum = team.filter(({ inviterId }) => inviterId === member.userId).length
    return {
      ...member,
      levelId,
      canUpgrade: Number(viewerLevel === 3 && member.depth === 1 && levelId === 1),
      orderNum: orders.length,
      cumulativeRewards: earned(orders),
      sumFanNum: directFanNum,
      directFanNum,
      todayEstimate: earned(orders.filter(({ paymentTime }) => isWithin(0, paymentTime))),
      monthEstimate: earned(orders.filter(({ paymentTime }) => paymentTime.startsWith(day(0).slice(0, 7)))),
      lastMonthSettlement: earned(orders.filter(({ settlementTime }) => settlementTime)),
      lastLoginTime: ago({ days: whole(0, 9), hours: whole(0, 20) }),
      wechat: in100(60) ? `fan_${member.userId}` : null,
    }
  })
