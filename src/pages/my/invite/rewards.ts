import { timeText } from '@/base/times'
import { pageOf } from '@/common/paging'
import { get, query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'
import { fenToYuan } from '@/components/campaign/campaignRules'

export interface InvitedUser {
  avatar?: string
  nickname?: string
  registerTime?: string
}
export interface InviteeRecord extends InvitedUser {
  /** 0 is pending, 1 has earned the user a reward, 2 has expired. */
  status?: number | string
  /** The seconds until a pending invitation expires. */
  countdown?: number | string
}
/** A reward that was paid for one friend, or for several together. */
export interface RewardDetailGroup {
  userList?: InvitedUser[]
  rewardAmountYuan?: number | string
  /** In fen. */
  rewardAmount?: number | string
}
export interface RewardStats {
  rewardUserCount?: number
  /** The total reward for orders that were received. */
  cumulativeReward?: number | string
}
/** Requests all invited friends or, with the status 1, only those who have earned the user a reward. */
export type InviteeRequest = ListRequest & { queryParams?: { status: 1 | null } }
const getUserInviteeList = (body: InviteeRequest) =>
  query<ListReply<InviteeRecord> | null>('/api/mktUserInvite/v2/getUserInviteeList', body)
export const getRewardDetailList = (body: ListRequest) =>
  query<ListReply<RewardDetailGroup> | null>('/api/mktUserInvite/v2/getRewardDetailList', body)
export const getRewardStats = () => get<RewardStats | null>('/api/mktUserInvite/v2/getRewardStats')

/**
 * Loads a page of invited friends. Pending ones also get the time when they expire: unlike the gateway's `countdown`,
 * it is still right when the row shows much later.
 */
export async function inviteePage(body: InviteeRequest) {
  const page = pageOf(await getUserInviteeList(body))
  const now = Date.now()
  return {
    ...page,
    list: page.list?.map((row) => ({
      ...row,
      pendingUntil: String(row.status) === '0' ? now + (Number(row.countdown) || 0) * 1000 : 0,
    })),
  }
}

export const registeredAt = ({ registerTime }: InvitedUser): string =>
  `注册时间：${timeText(registerTime, 'YYYY-MM-DD HH:mm:ss')}`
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
  /** The number of valid invitations. */
  inviteNum?: number
  /** In yuan. */
  cumulativeRewards?: number | string
}
export const getUserInviteRankHistory = () =>
  query<InviteHistoryEntry[] | null>('/api/mktUserInvite/getUserInviteRankHistory')
export const getUserInviteRank = (body: { userInviteActivityId: number | string }) =>
  query<InviteRankRow[] | null>('/api/mktUserInvite/getUserInviteRank', body)

/**
 * Returns a tab for each activity, newest first. Its name is the end of the activity's title:
 * "12期" for "2024年第12期".
 */
export const historyTabs = (activities: readonly InviteHistoryEntry[]) =>
  activities.map(({ id, title }) => ({ key: id, name: [...(title ?? '')].slice(-3).join('') })).reverse()
