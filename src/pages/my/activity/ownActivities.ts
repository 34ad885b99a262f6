import type { JumpAction } from '@/base/jumpAction'
import { timeText } from '@/base/times'
import type { PageAnswer } from '@/common/paging'
import { type CampaignCard, getSalesRacePage, getSuperRedRacePage, getVipSprintPage } from '@/common/service/campaigns'
import { type ApiResponse, query } from '@/common/service/client'
import type { ListAnswer, ListRequest } from '@/common/service/lists'

/** One of the app's own activities: where it leads, and how it shows itself. */
export interface ActivityCard extends JumpAction {
  imageUrl?: string
  desc?: string
  time?: string
  /** Of a campaign: its tag, and the titles over its picture. */
  tag?: string
  imageTitle?: string
  imageSubtitle?: string
  outerCustomStyle?: string
}

/** `value` is what the route's `status` says; none: all. */
export const ownActivityStatusFilter = [
  { name: '全部', value: '' },
  { name: '进行中', value: '1' },
  { name: '未开始', value: '0' },
  { name: '已结束', value: '2' },
  { name: '已报名', value: '3' },
] as const
export type OwnStatus = (typeof ownActivityStatusFilter)[number]['value']

export const statusOf = (query = ''): OwnStatus => {
  if (query === 'all') return ''
  const number = query.trim() ? String(Number(query)) : ''
  return ownActivityStatusFilter.find(({ value }) => value && value === number)?.value ?? '1'
}

/** "2024/05/01 - 2024/05/31" */
export const period = (start: unknown, end: unknown, between = ' - '): string => {
  const days = [start, end].map((time) => timeText(time, 'YYYY/MM/DD'))
  return days.every(Boolean) ? days.join(between) : ''
}

const card =
  (page: string, tag: string) =>
  (campaign: CampaignCard): ActivityCard => ({
    type: 0,
    data: { route: `/pages/${page}/index?activityId=${campaign.id}` },
    name: campaign.activityName,
    imageUrl: campaign.coverImage || campaign.image || '',
    desc: campaign.subtitle ?? '',
    time: period(campaign.startTime, campaign.endTime),
    tag,
    imageTitle: campaign.imageTitle,
    imageSubtitle: campaign.imageSubtitle,
    outerCustomStyle: campaign.outerCustomStyle,
  })
const horseRaceActivityCard = card('horse-race', '带货赛马')
const sprintActivityCard = card('sprint-activity', '冲刺活动')
const superRedRaceActivityCard = card('super-red-race', '超红赛马')

/** A source of the merged list: pages of campaigns, or a few cards that operators chose. */
type Feed = (page: number) => Promise<{ cards: ActivityCard[]; isLast: boolean }>
const pageSize = 10
const feed =
  (ask: (body: ListRequest) => Promise<ApiResponse<ListAnswer<CampaignCard> | null>>, toCard: (campaign: CampaignCard) => ActivityCard) =>
  (queryParams: object): Feed =>
  async (currentPage) => {
    const rows = (await ask({ currentPage, pageSize, queryParams })).data?.resultList ?? []
    return { cards: rows.map(toCard), isLast: rows.length < pageSize }
  }
const redRaces = feed(getSuperRedRacePage, superRedRaceActivityCard)
const sprints = feed(getVipSprintPage, sprintActivityCard)
const horseRaces = feed(getSalesRacePage, horseRaceActivityCard)
const getMoreActivity: Feed = async () => ({
  cards: (await query<ActivityCard[] | null>('/api/allianceActivity/getMoreActivity')).data ?? [],
  isLast: true,
})

const [before, runs, ended] = [0, 1, 2].map((displayStatus) => ({ displayStatus })) as [object, object, object]
const ownActivityFeeds: Readonly<Record<OwnStatus, readonly Feed[]>> = {
  '': [
    redRaces(runs),
    redRaces(before),
    redRaces(ended),
    sprints(runs),
    horseRaces(runs),
    getMoreActivity,
    sprints(before),
    horseRaces(before),
    sprints(ended),
    horseRaces(ended),
  ],
  1: [redRaces(runs), sprints(runs), horseRaces(runs), getMoreActivity],
  0: [redRaces(before), sprints(before), horseRaces(before)],
  2: [redRaces(ended), sprints(ended), horseRaces(ended)],
  3: [sprints({ displayStatus: 3 }), horseRaces({ registerStatus: 1 })],
}

/**
 * At least ten more cards, as long as there are any, from one feed after the other. The cursor names the feed and its page: "2:1". Where
 * one fails, the cards before it come, and the next load begins there.
 */
export async function loadOwnActivities(
  status: OwnStatus,
  cursor = '',
  isWanted = () => true,
): Promise<PageAnswer<ActivityCard> & { cursor: string }> {
  const feeds = ownActivityFeeds[status]
  let [index = 0, page = 1] = cursor ? cursor.split(':').map(Number) : []
  const list: ActivityCard[] = []
  while (isWanted() && index < feeds.length && list.length < pageSize) {
    const answer = await feeds[index]!(page).catch((reason) => {
      if (!list.length) throw reason
    })
    if (!answer) break
    list.push(...answer.cards)
    if (answer.isLast) {
      index += 1
      page = 1
    } else page += 1
  }
  return { list, cursor: `${index}:${page}` }
}

/** Of a card that operators made; its kind is told by where it leads. */
export function tagOf({ tag, type, data }: ActivityCard): string {
  const kinds: Record<string, string> = { 0: '超级0元购', 1: '超级补贴', 2: '拉新活动' }
  if (tag) return tag
  if (Number(type) === 3) return kinds[String(data?.marketingType)] ?? ''
  return data?.url?.includes('/pages/activity/hb/index') ? '红包' : ''
}
