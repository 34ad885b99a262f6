import type { CampaignCard, CampaignDetail, SalesRaceDetail, SuperRedRaceDetail, VipSprintDetail } from '@/common/service/campaigns'
import { bannerPicture } from '../data/pictures'
import { ago, ahead } from '../data/time'
import { team } from '../data/users'
import { type Fields, fail, family, forUser, type Handler, paged } from '../family'
import { remember } from '../state'

type Campaign<Detail extends CampaignDetail = CampaignDetail> = CampaignCard & Detail

const campaign = (id: number, activityName: string, icon: string, themeColor: string): Campaign => ({
  id,
  activityName,
  image: bannerPicture(icon, `${activityName} 冲榜赢大奖`, 700),
  coverImage: bannerPicture(icon, activityName, 480),
  themeColor,
  imageTitle: activityName,
  imageSubtitle: '冲榜赢大奖',
  subtitle: '榜单前一百名均有奖励',
  registerStartTime: ago({ days: 12 }),
  registerEndTime: ahead({ days: 5 }),
  startTime: ago({ days: 5 }),
  endTime: ahead({ days: 20 }),
  registerStatus: 0,
  registerStatusDesc: '未报名',
  status: 1,
  ruleDesc: `<h3>${activityName}规则</h3><p>活动期间的有效订单计入成绩。</p><p>奖励在活动结束后十个工作日内发放。</p>`,
})

/** The races' own money is in fen. */
const figures = { orderCount: 86, gmvAmount: 1_286_050, commissionAmount: 96_520, estimatedRewardAmount: 8_800 }

const races: Campaign<SalesRaceDetail>[] = [
  {
    ...campaign(1, '带货赛马', 'trophy', '#ff5a36'),
    ...figures,
    statType: 1,
    statTypeDesc: '预估销售额',
    rewardType: 1,
    rankNo: 12,
    rankStatus: 1,
    gapToPrevRank: 320,
  },
  {
    ...campaign(2, '新秀赛马', 'sports-medal', '#ff8a36'),
    ...figures,
    statType: 0,
    statTypeDesc: '订单量',
    rewardType: 0,
    rewardRules: [50, 100, 300].map((thresholdValue, sort) => ({ sort, thresholdValue })),
    rewardRuleDesc: '<p>满50单奖88元，满100单奖188元，满300单奖688元。</p>',
  },
  {
    ...campaign(3, '佣金阶梯赛', 'money-bag', '#d9443c'),
    ...figures,
    statType: 2,
    statTypeDesc: '佣金',
    rewardType: 2,
    rewardRules: [{ sort: 0, baseThreshold: 500, stepValue: 200 }],
    rewardRuleDesc: '<p>佣金满500元后，每多200元再奖20元。</p>',
  },
]

// Nobody registers for this one.
const { registerStatus, registerStatusDesc, registerStartTime, registerEndTime, ...redRace } = campaign(
  1,
  '超红赛马',
  'red-envelope',
  '#f0353f',
)
const redRaces: Campaign<SuperRedRaceDetail>[] = [
  {
    ...redRace,
    platformCode: 'TAOBAO',
    giveNum: 120,
    useRate: 0.1234,
    rankNo: 7,
    displayRank: 7,
    rankStatus: 1,
    gapToPrevRank: 3,
    estimatedRewardAmount: 6_600,
  },
]

const sprints: Campaign<VipSprintDetail>[] = [
  {
    ...campaign(1, 'VIP冲刺', 'rocket', '#6a4df5'),
    activityTypes: [1, 2, 3],
    playConfigs: [
      { playType: 1, inviteRewardMode: 1, fanSourceDesc: '直属粉丝' },
      { playType: 2, incomeRewardMode: 2, incomeStatSource: 2, incomeStatSourceDesc: '佣金' },
      { playType: 3, ruleDescription: '<p>活动期间升级即可获得奖励，每个等级奖励一次。</p>' },
    ],
    playRewards: [
      { playType: 1, inviteCount: 8, estimatedRewardAmount: 10 },
      { playType: 2, orderCount: 86, gmvAmount: 12_860.5, commissionAmount: 965.2, estimatedRewardAmount: 50 },
      { playType: 3, upgradeAchieved: 0, estimatedRewardAmount: 0 },
    ],
    rewardRules: [
      { playType: 1, sort: 0, stepCount: 5, rewardAmount: 10, maxAmount: 500 },
      { playType: 2, sort: 0, thresholdValue: 500, rewardAmount: 50 },
      { playType: 2, sort: 1, thresholdValue: 2000, rewardAmount: 260 },
      { playType: 3, sort: 0, fromLevel: 1, toLevel: 2, rewardAmount: 20 },
      { playType: 3, sort: 1, fromLevel: 2, toLevel: 3, rewardAmount: 100 },
    ],
  },
]

const registered = () => remember('registeredCampaigns', () => new Set<Fields>())

const find = (list: Fields[], { activityId }: Fields) => list.find(({ id }) => id === Number(activityId ?? 1)) ?? fail(1004, '活动不存在')
const one =
  (list: Fields[]): Handler =>
  ({ body }) => {
    const found = find(list, body)
    return registered().has(found) ? { ...found, registerStatus: 1, registerStatusDesc: '已报名' } : found
  }
const register = (list: Fields[]) =>
  forUser(({ body }) => {
    registered().add(find(list, body))
  })

/** The leaderboard, the best first. */
const ranking =
  (figuresOf: (place: number) => Fields): Handler =>
  ({ body }) =>
    paged(
      team.slice(0, 34).map(({ userId, avatar, nickname }, place) => ({
        id: place + 1,
        userId,
        avatar,
        nickname,
        rankNo: place + 1,
        displayRank: place + 1,
        estimatedRewardAmount: Math.round(88_800 / (place + 1)),
        ...figuresOf(place),
      })),
      body,
    )
const all =
  (list: Fields[]): Handler =>
  ({ body }) =>
    paged(list, body)

export default family({
  'POST /api/mktSalesRace/get': one(races),
  'POST /api/mktSalesRace/getPage': all(races),
  'POST /api/mktSalesRace/register': register(races),
  'POST /api/mktSalesRace/getRankPage': ranking((place) => ({
    orderCount: 900 - place * 21,
    gmvAmount: 18_600_000 - place * 480_000,
    commissionAmount: 1_420_000 - place * 36_000,
  })),
  'POST /api/mktSuperRedRace/get': one(redRaces),
  'POST /api/mktSuperRedRace/getPage': all(redRaces),
  'POST /api/mktSuperRedRace/getRankPage': ranking((place) => ({ giveNum: 620 - place * 17 })),
  'POST /api/mktVipSprint/get': one(sprints),
  'POST /api/mktVipSprint/getPage': all(sprints),
  'POST /api/mktVipSprint/register': register(sprints),
  'GET /api/mktUserInvite/v2/getInviteRule': () => ({
    inviteActivityTitle: '邀请好友活动',
    inviteActivityRuleText: '<p>好友注册并完成首单，你可得现金奖励。</p>',
    inviteActivityRiskRuleText: '<p>异常注册与下单不计入奖励。</p>',
  }),
})
