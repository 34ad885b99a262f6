import { bannerPicture } from '../data/pictures'
import { ago, ahead } from '../data/time'
import { type Fields, fail, family, type Handler, paged } from '../family'

const campaign = (id: number, activityName: string, icon: string, themeColor: string) => ({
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

const races = [campaign(1, '带货赛马', 'trophy', '#ff5a36'), campaign(2, '新秀赛马', 'sports-medal', '#ff8a36')]
const redRaces = [campaign(1, '超红赛马', 'red-envelope', '#f0353f')]
const sprints = [campaign(1, 'VIP冲刺', 'rocket', '#6a4df5')]

const one =
  (list: Fields[]): Handler =>
  ({ body }) =>
    list.find(({ id }) => id === Number(body.activityId ?? 1)) ?? fail(1004, '活动不存在')
const all =
  (list: Fields[]): Handler =>
  ({ body }) =>
    paged(list, body)

export default family({
  'POST /api/mktSalesRace/get': one(races),
  'POST /api/mktSalesRace/getPage': all(races),
  'POST /api/mktSuperRedRace/get': one(redRaces),
  'POST /api/mktSuperRedRace/getPage': all(redRaces),
  'POST /api/mktVipSprint/get': one(sprints),
  'POST /api/mktVipSprint/getPage': all(sprints),
  'GET /api/mktUserInvite/v2/getInviteRule': () => ({
    inviteActivityTitle: '邀请好友活动',
    inviteActivityRuleText: '<p>好友注册并完成首单，你可得现金奖励。</p>',
    inviteActivityRiskRuleText: '<p>异常注册与下单不计入奖励。</p>',
  }),
})
