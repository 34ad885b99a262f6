import { timeText } from '@/base/times'
import { pageOf } from '@/common/paging'
import { get, query } from '@/common/service/client'
import type { ListAnswer, ListRequest } from '@/common/service/lists'
import { fenToYuan } from '@/components/campaign/campaignRules'

export interface InvitedUser {
  avatar?: string
  nickname?: string
  registerTime?: string
}
export interface InviteeRecord extends InvitedUser {
  /** 0 is pending, 1 brought a reward, 2 has lapsed. */
  status?: number | string
  /** Seconds left while it is pending. */
  countdown?: number | string
}
/** What was paid for one friend, or for several together. */
export interface RewardDetailGroup {
  userList?: InvitedUser[]
  rewardAmountYuan?: number | string
  /** Fen. */
  rewardAmount?: number | string
}
export interface RewardStats {
  rewardUserCount?: number
  /** For orders that were received. */
  cumulativeReward?: number | string
}
/** All of them, or with 1 those who brought a reward. */
export type InviteeRequest = ListRequest & { queryParams?: { status: 1 | null } }
const getUserInviteeList = (body: InviteeRequest) =>
  query<ListAnswer<InviteeRecord> | null>('/api/mktUserInvite/v2/getUserInviteeList', body)
export const getRewardDetailList = (body: ListRequest) =>
  query<ListAnswer<RewardDetailGroup> | null>('/api/mktUserInvite/v2/getRewardDetailList', body)
export const getRewardStats = () => get<RewardStats | null>('/api/mktUserInvite/v2/getRewardStats')

/** A page of them. A pending one says until when, which holds however long the row waits to be seen. */
export async function inviteePage(body: InviteeRequest) {
  const page = pageOf(await getUserInviteeList(body))
  const now = Date.now()
  return {
    ...page,
    list: page.list?.map((row) => ({ ...row, pendingUntil: String(row.status) === '0' ? now + (Number(row.countdown) || 0) * 1000 : 0 })),
  }
}

export const registeredAt = ({ registerTime }: InvitedUser): string => `注册时间：${timeText(registerTime, 'YYYY-MM-DD HH:mm:ss')}`
export const formatRewardAmount = ({ rewardAmountYuan, rewardAmount }: RewardDetailGroup): string =>
  String(rewardAmountYuan ?? fenToYuan(rewardAmount))

/** An activity that has ended. */
interface InviteHistoryEntry {
  id: number
  title?: string
}
export interface InviteRankRow {
  avatar?: string
  userName?: string
  /** Those who count. */
  inviteNum?: number
  /** Yuan. */
  cumulativeRewards?: number | string
}
export const getUserInviteRankHistory = () => query<InviteHistoryEntry[] | null>('/api/mktUserInvite/getUserInviteRankHistory')
export const getUserInviteRank = (body: { userInviteActivityId: number | string }) =>
  query<InviteRankRow[] | null>('/api/mktUserInvite/getUserInviteRank', body)

/** The newest first, by the end of their titles: "2024年第12期" is "12期". */
export const historyTabs = (activities: readonly InviteHistoryEntry[]) =>
  activities.map(({ id, title }) => ({ key: id, name: [...(title ?? '')].slice(-3).join('') })).reverse()
