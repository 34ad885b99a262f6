import { type JumpAction, jumpTypes } from '@/base/jumpAction'
import { timeText } from '@/base/times'
import type { PageReply } from '@/common/paging'
import { type CampaignCard, getSalesRacePage, getSuperRedRacePage, getVipSprintPage } from '@/common/service/campaigns'
import { type ApiResponse, query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'

/** The card of one of the app's own activities: the jump that a tap triggers, and what the card shows. */
export interface ActivityCard extends JumpAction {
  imageUrl?: string
  desc?: string
  time?: string
  /** Only set for campaigns, like the next three fields, which are for the titles on the picture. */
  tag?: string
  imageTitle?: string
  imageSubtitle?: string
  outerCustomStyle?: string
}

/** `value` is also what the page's query `status` contains, except that "all" stands for the empty value. */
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
export const period = (start: unknown, end: unknown, separator = ' - '): string => {
  const days = [start, end].map((time) => timeText(time, 'YYYY/MM/DD'))
  return days.every(Boolean) ? days.join(separator) : ''
}

const card =
  (page: string, tag: string) =>
  (campaign: CampaignCard): ActivityCard => ({
    type: jumpTypes.route,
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

/** A source of the merged list: the pages of a kind of campaign, or the few cards that operators chose. */
type Feed = (page: number) => Promise<{ cards: ActivityCard[]; isLast: boolean }>
const pageSize = 10
type CampaignRequest = (body: ListRequest) => Promise<ApiResponse<ListReply<CampaignCard> | null>>

/** Creates the feed of one kind of campaign. `queryParams` selects those in a certain state. */
function campaignFeed(
  request: CampaignRequest,
  toCard: (campaign: CampaignCard) => ActivityCard,
  queryParams: object,
): Feed {
  return async (currentPage) => {
    const { data } = await request({ currentPage, pageSize, queryParams })
    const rows = data?.resultList ?? []
    return { cards: rows.map(toCard), isLast: rows.length < pageSize }
  }
}
const redRaces = (queryParams: object) => campaignFeed(getSuperRedRacePage, superRedRaceActivityCard, queryParams)
const sprints = (queryParams: object) => campaignFeed(getVipSprintPage, sprintActivityCard, queryParams)
const horseRaces = (queryParams: object) => campaignFeed(getSalesRacePage, horseRaceActivityCard, queryParams)
const getMoreActivity: Feed = async () => ({
  cards: (await query<ActivityCard[] | null>('/api/allianceActivity/getMoreActivity')).data ?? [],
  isLast: true,
})

const upcoming = { displayStatus: 0 }
const running = { displayStatus: 1 }
const ended = { displayStatus: 2 }
const ownActivityFeeds: Readonly<Record<OwnStatus, readonly Feed[]>> = {
  '': [
    redRaces(running),
    redRaces(upcoming),
    redRaces(ended),
    sprints(running),
    horseRaces(running),
    getMoreActivity,
    sprints(upcoming),
    horseRaces(upcoming),
    sprints(ended),
    horseRaces(ended),
  ],
  1: [redRaces(running), sprints(running), horseRaces(running), getMoreActivity],
  0: [redRaces(upcoming), sprints(upcoming), horseRaces(upcoming)],
  2: [redRaces(ended), sprints(ended), horseRaces(ended)],
  3: [sprints({ displayStatus: 3 }), horseRaces({ registerStatus: 1 })],
}

/**
 * Loads at least ten more cards, if there are that many, from one feed after another. The cursor contains the index of
 * the feed and its page: "2:1". If a feed fails, this resolves with the cards before it, and the next load starts with
 * that feed. It only rejects if there are no cards before it. Stops early when `isWanted` returns false.
 */
export async function loadOwnActivities(
  status: OwnStatus,
  cursor = '',
  isWanted = () => true,
): Promise<PageReply<ActivityCard> & { cursor: string }> {
  const feeds = ownActivityFeeds[status]
  let [index = 0, page = 1] = (cursor || '0:1').split(':').map(Number)
  const list: ActivityCard[] = []
  while (isWanted() && index < feeds.length && list.length < pageSize) {
    const reply = await feeds[index]!(page).catch((reason) => {
      if (!list.length) throw reason
    })
    if (!reply) break
    list.push(...reply.cards)
    if (reply.isLast) {
      index += 1
      page = 1
    } else page += 1
  }
  return { list, cursor: `${index}:${page}` }
}

/** The tags for cards that lead to a campaign, by its `marketingType`. */
const campaignTags: Readonly<Record<string, string | undefined>> = { 0: '超级0元购', 1: '超级补贴', 2: '拉新活动' }

/**
 * Returns the tag of a card. Cards made by operators have none of their own, so theirs follows from where they lead.
 */
export function tagOf({ tag, type, data }: ActivityCard): string {
  if (tag) return tag
  if (String(type) === jumpTypes.campaign) return campaignTags[String(data?.marketingType)] ?? ''
  return data?.url?.includes('/pages/activity/hb/index') ? '红包' : ''
}
