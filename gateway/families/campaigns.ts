import type {
  CampaignCard,
  CampaignDetail,
  SalesRaceDetail,
  SuperRedRaceDetail,
  VipSprintDetail,
} from '@/common/service/campaigns'
import { bannerPicture } from '../data/pictures'
import { ahead } from '../data/time'
import { team } from '../data/users'
import { type Fields, fail, family, forUser, type Handler, paged } from '../family'
import { remember } from '../state'

type Campaign<Detail extends CampaignDetail = CampaignDetail> = CampaignCard & Detail

/**
 * When registration is open and when the campaign runs, in days from now. `status`: 1 is running, 2 has
 * ended, 4 has been paid out.
 */
const phases = {
  before: { register: [2, 6], runs: [6, 20], status: 0 },
  open: { register: [-1, 4], runs: [4, 18], status: 0 },
  running: { register: [-12, 5], runs: [-5, 20], status: 1 },
  ended: { register: [-30, -20], runs: [-20, -1], status: 2 },
  settled: { register: [-70, -60], runs: [-60, -30], status: 4 },
} satisfies Record<string, { register: [number, number]; runs: [number, number]; status: number }>
type Phase = keyof typeof phases

/** The hues of the pictures, which match the colours of the campaigns. */
const hues: Record<string, number> = { 'sports-medal': 25, rocket: 250 }

const campaign = (
  id: number,
  activityName: string,
  icon: string,
  themeColor: string,
  phase: Phase = 'running',
): Campaign => {
  const { register, runs, status } = phases[phase]
  const [registerStartTime, registerEndTime] = register.map((days) => ahead({ days }))
  const [startTime, endTime] = runs.map((days) => ahead({ days }))
  return {
    id,
    activityName,
    // The title is on top of this picture. The campaign's number and the link to the rules are on the right.
    image: `${bannerPicture(icon, '', 594)}&hue=${hues[icon] ?? 5}&motifsAt=0.6`,
    coverImage: `${bannerPicture(icon, '', 270)}&hue=${hues[icon] ?? 5}`,
    themeColor,
    imageTitle: activityName,
    imageSubtitle: '冲榜赢大奖',
    subtitle: '榜单前一百名均有奖励',
    registerStartTime,
    registerEndTime,
    startTime,
    endTime,
    registerStatus: 0,
    registerStatusDesc: '未报名',
    status,
    ruleDesc: `<h3>${activityName}规则</h3><p>活动期间的有效订单计入成绩。</p><p>奖励在活动结束后十个工作日内发放。</p>`,
  }
}

/** The amounts of races are in fen, which are hundredths of a yuan. */
const figures = { orderCount: 86, gmvAmount: 1_286_050, commissionAmount: 96_520, estimatedRewardAmount: 8_800 }

const races: Campaign<SalesRaceDetail>[] = [
  {
    ...campaign(1, '带货赛马', 'trophy', '#ff5a36'),
    ...figures,
    statType: 1,
    statTypeDesc: '销售额',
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
  ...(['before', 'open', 'ended', 'settled'] as const).map((phase, index) => ({
    ...campaign(4 + index, ['年货赛马', '开春赛马', '双旦赛马', '双十二赛马'][index]!, 'trophy', '#e8503a', phase),
    ...(index > 1 && { ...figures, rankNo: 9, rankStatus: 1 }),
    statType: 1,
    statTypeDesc: '销售额',
    rewardType: 1,
  })),
]

/** Creates a campaign that needs no registration. */
const redRace = (id: number, activityName: string, phase?: Phase): Campaign<SuperRedRaceDetail> => {
  const { registerStatus, registerStatusDesc, registerStartTime, registerEndTime, ...race } = campaign(
    id,
    activityName,
    'red-envelope',
    '#f0353f',
    phase,
  )
  return race
}
const redRaces: Campaign<SuperRedRaceDetail>[] = [
  {
    ...redRace(1, '超红赛马'),
    platformCode: 'TAOBAO',
    giveNum: 120,
    useRate: 0.1234,
    rankNo: 7,
    displayRank: 7,
    rankStatus: 1,
    gapToPrevRank: 3,
    estimatedRewardAmount: 6_600,
  },
  redRace(2, '年货超红赛马', 'before'),
  {
    ...redRace(3, '双旦超红赛马', 'ended'),
    platformCode: 'JD',
    giveNum: 86,
    useRate: 0.2,
    rankNo: 5,
    estimatedRewardAmount: 12_000,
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
      { playType: 3, sort: 0, fromLevel: 2, toLevel: 3, rewardAmount: 100 },
    ],
  },
  {
    ...campaign(2, '新春冲刺', 'rocket', '#6a4df5', 'open'),
    playConfigs: [{ playType: 1, inviteRewardMode: 2 }],
    rewardRules: [
      { playType: 1, sort: 0, thresholdValue: 10, rewardAmount: 20 },
      { playType: 1, sort: 1, thresholdValue: 30, rewardAmount: 80 },
    ],
  },
  {
    ...campaign(3, '双旦冲刺', 'rocket', '#6a4df5', 'settled'),
    playConfigs: [{ playType: 2, incomeRewardMode: 1, incomeStatSource: 0 }],
    playRewards: [{ playType: 2, orderCount: 64, estimatedRewardAmount: 24, finalRewardAmount: 16 }],
    rewardRules: [{ playType: 2, thresholdValue: 20, rewardAmount: 8, periodType: 2, periodTypeDesc: '每周' }],
  },
]

/**
 * The names of the campaigns for which the user has registered. At first, these are a running one
 * and two that have ended.
 */
const registered = () => remember('registeredCampaigns', () => new Set(['新秀赛马', '双旦赛马', '双旦冲刺']))

const find = <Found extends Campaign>(list: Found[], { activityId }: Fields) =>
  list.find(({ id }) => id === Number(activityId)) ?? fail(1004, '活动不存在')
const withRegistration = <Seen extends Campaign>(seen: Seen) =>
  registered().has(seen.activityName!) ? { ...seen, registerStatus: 1, registerStatusDesc: '已报名' } : seen
const one =
  (list: Campaign[]): Handler =>
  ({ body }) =>
    withRegistration(find(list, body))
const register = (list: Campaign[]) =>
  forUser(({ body }) => {
    const { activityName = '', registerStartTime, registerEndTime } = find(list, body)
    if (registered().has(activityName)) fail(1005, '您已报名')
    if (ahead({}) < String(registerStartTime) || ahead({}) > String(registerEndTime)) fail(1006, '不在报名时间内')
    registered().add(activityName)
  })

/** 0: hasn't started yet, 1: is running, 2: has ended. */
const displayStatusOf = ({ startTime, endTime }: Campaign) => {
  const now = ahead({})
  if (now < String(startTime)) return 0
  return now > String(endTime) ? 2 : 1
}

/** The ranking, best first. */
const ranking =
  (list: Campaign[], figuresOf: (place: number) => Fields): Handler =>
  ({ body }) =>
    paged(
      team
        .slice(0, displayStatusOf(find(list, body.queryParams)) ? 34 : 0)
        .map(({ userId, avatar, nickname }, place) => ({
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
/** With `displayStatus` 3 or `registerStatus` 1, returns only the campaigns for which the user has registered. */
const all =
  (list: Campaign[]): Handler =>
  ({ body }) => {
    const { displayStatus, registerStatus } = Object(body.queryParams)
    const isJoined = displayStatus === 3 || registerStatus === 1
    const fits = (seen: Campaign) =>
      isJoined
        ? registered().has(seen.activityName!)
        : displayStatus === undefined || displayStatusOf(seen) === displayStatus
    return paged(list.filter(fits).map(withRegistration), body)
  }

/** The people whom the user has invited directly. */
const invitedFans = team
  .filter(({ depth }) => depth === 1)
  .slice(0, 25)
  .map(({ userId, avatar, nickname, levelId, createTime, inviteCode, isEffective, isActive }) => ({
    ...{ userId, avatar, nickname, levelId, createTime, inviteCode },
    isValid: isEffective,
    hasFirstOrder: isEffective,
    taobaoAuth: isEffective || isActive,
  }))

export default family({
  'POST /api/mktSalesRace/get': one(races),
  'POST /api/mktSalesRace/getPage': all(races),
  'POST /api/mktSalesRace/register': register(races),
  'POST /api/mktSalesRace/getRankPage': ranking(races, (place) => ({
    orderCount: 900 - place * 21,
    gmvAmount: 18_600_000 - place * 480_000,
    commissionAmount: 1_420_000 - place * 36_000,
  })),
  'POST /api/mktSuperRedRace/get': one(redRaces),
  'POST /api/mktSuperRedRace/getPage': all(redRaces),
  'POST /api/mktSuperRedRace/getRankPage': ranking(redRaces, (place) => ({ giveNum: 620 - place * 17 })),
  'POST /api/mktVipSprint/get': one(sprints),
  'POST /api/mktVipSprint/getPage': all(sprints),
  'POST /api/mktVipSprint/register': register(sprints),
  'POST /api/mktVipSprint/getInviteFanPage': forUser(({ body }) => paged(invitedFans, body)),
  'GET /api/mktUserInvite/v2/getInviteRule': () => ({
    inviteActivityTitle: '邀请好友活动',
    inviteActivityRuleText: '<p>好友注册并完成首单，你可得现金奖励。</p>',
    inviteActivityRiskRuleText: '<p>异常注册与下单不计入奖励。</p>',
  }),
})
