import dayjs from 'dayjs'
import { maskName } from '@/base/text'
import { team } from '../data/users'
import { family, forUser, paged } from '../family'

/** How many days an invited friend has for their first order. */
const term = 7
/** The reward in yuan for each friend who places an order. */
const reward = 5

const invited = team
  .filter(({ depth }) => depth === 1)
  .map(({ avatar, nickname, createTime, isEffective }) => {
    const countdown = Math.max(dayjs(createTime).add(term, 'day').diff(dayjs(), 'second'), 0)
    const friend = { avatar, nickname, registerTime: createTime }
    if (isEffective) return { ...friend, status: 1, countdown: null }
    return countdown ? { ...friend, status: 0, countdown } : { ...friend, status: 2, countdown: null }
  })
const rewarded = invited.filter(({ status }) => status === 1)

/** Some rewards are for a single friend, in fen. Others are for three friends together, in yuan. */
const rewards = rewarded.flatMap((user, place) => {
  const placeInGroup = place % 5
  if (placeInGroup === 0) {
    const userList = rewarded.slice(place, place + 3)
    return { userList, rewardAmountYuan: reward * userList.length }
  }
  return placeInGroup > 2 ? { userList: [user], rewardAmount: reward * 100 } : []
})
const total = reward * rewarded.length

const inviters = (shift: number) =>
  team.slice(shift, shift + 20).map(({ avatar, nickname }, place) => ({
    avatar,
    userName: maskName(nickname),
    inviteNum: Math.round(2600 / (place + 1)),
    cumulativeRewards: Math.round((2600 * reward) / (place + 1)),
  }))

export default family({
  'POST /api/mktUserInvite/v2/getUserInviteeList': forUser(({ body }) =>
    paged(body.queryParams?.status === 1 ? rewarded : invited, body),
  ),
  'POST /api/mktUserInvite/v2/getRewardDetailList': forUser(({ body }) => paged(rewards, body)),
  'GET /api/mktUserInvite/v2/getRewardStats': forUser(() => ({
    rewardUserCount: rewarded.length,
    cumulativeReward: total,
  })),
  'POST /api/mktUserInvite/getUserInviteRankHistory': forUser(() =>
    [10, 11, 12, 13].map((number) => ({ id: number, title: `邀请有礼第${number}期` })),
  ),
  'POST /api/mktUserInvite/getUserInviteRank': forUser(({ body }) => inviters(Number(body.userInviteActivityId))),
  'GET /api/mktUserInvite/v2/getInviteRankList': forUser(() => inviters(0).slice(0, 10)),
  'POST /api/redPacket/getRedPacketProfit': forUser(() => ({
    number: 3,
    amount: 3 * reward,
    rewardUserCount: rewarded.length,
    pendingAmount: 2 * reward,
    totalAmount: total,
  })),
})
