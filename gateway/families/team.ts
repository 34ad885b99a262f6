import { fans, isWithin, promotedFans } from '../data/fans'
import { teamOrders } from '../data/orders'
import { pointsOf } from '../data/trend'
import { type Fields, fail, family, forUser, paged } from '../family'

type Fan = ReturnType<typeof fans>[number]

const counts = (list: readonly Fan[]) => ({
  totalFansNum: list.length,
  effectiveFansNum: list.filter(({ isEffective }) => isEffective).length,
  activeFansNum: list.filter(({ isActive }) => isActive).length,
})
const matchesKeyword = (keyword: unknown, { inviteCode, nickname, mobile }: Fan) =>
  !keyword || [inviteCode, nickname, mobile].some((name) => name.includes(String(keyword)))

const ofDepth = (depth: unknown) => fans().filter((fan) => !depth || fan.depth === Number(depth))
const joined = (list: readonly Fan[]) => list.map(({ userId, createTime }) => ({ userId, time: createTime }))
const ordered = (list: readonly Fan[]) =>
  teamOrders
    .filter(({ buyerId }) => list.some(({ userId }) => userId === buyerId))
    .map(({ buyerId, paymentTime }) => ({ userId: buyerId!, time: paymentTime }))

/** When team members did what the report counts, in the order of the report's metrics. */
const timesByMetric: Record<string, (list: readonly Fan[]) => { userId: string; time: string }[]> = {
  addCount: joined,
  activeCount: (list) => [...joined(list.filter(({ isActive }) => isActive)), ...ordered(list)],
  authCount: (list) => joined(list.filter(({ isEffective }) => isEffective)),
  firstOrderCount: (list) => list.flatMap((fan) => ordered([fan]).at(-1) ?? []),
  orderCount: ordered,
  churnCount: (list) => joined(list.filter(({ isEffective, isActive }) => !isEffective && !isActive)),
}

function report(body: Fields) {
  const list = ofDepth(body.depth)
  const isInReport = (time: string) => time >= body.startTime && time < body.endTime
  const countUsers = (metric: string, isIn: (time: string) => boolean) =>
    new Set(timesByMetric[metric]!(list).flatMap(({ userId, time }) => (isIn(time) ? userId : []))).size
  const metric = Object.keys(timesByMetric)[Number(body.metric) - 1] ?? fail(400, '没有这个指标')
  return {
    ...Object.fromEntries(Object.keys(timesByMetric).map((name) => [name, countUsers(name, isInReport)])),
    trendList: pointsOf(body).map(({ statDate, isIn }) => ({ statDate, value: countUsers(metric, isIn) })),
  }
}

export default family({
  'POST /api/userFans/getTeamStatistics': forUser(() => {
    const added = (days: number) => fans().filter(({ createTime }) => isWithin(days, createTime)).length
    return {
      teamFanNum: fans().length,
      todayAddNum: added(0),
      yesterdayAddNum: added(1),
      weeklyAddNum: added(7),
      monthlyAddNum: added(30),
    }
  }),
  'POST /api/userFans/getTeamFansTypeStatistics': forUser(({ body }) => counts(ofDepth(body.depth))),
  'POST /api/userFans/getTeamFansStatisticsTrend': forUser(({ body }) =>
    counts(fans().filter(({ createTime }) => isWithin(body.day, createTime))),
  ),
  'POST /api/userFans/getPage': ({ body, user }) => {
    const { day, depth, code, keyword } = body.queryParams ?? {}
    const found = fans(user.levelId).filter(
      (fan) =>
        isWithin(day, fan.createTime) &&
        (!depth || fan.depth === depth) &&
        (code === null || fan.levelId === code + 1) &&
        matchesKeyword(keyword, fan),
    )
    return paged(found, body)
  },
  'POST /api/cmLevelCommissionRule/adjustSubordinateLevel': ({ body, user }) => {
    const fan = fans(user.levelId).find(({ userId }) => userId === body.targetUserId)
    if (!fan?.canUpgrade) fail(1001, '该用户暂不可升级')
    promotedFans().add(body.targetUserId)
  },
  'POST /api/userFans/getFansDetailByUserId': forUser(
    ({ body }) => fans().find(({ userId }) => userId === String(body.userId)) ?? fail(1001, '没有这个粉丝'),
  ),
  'POST /api/userFans/getDirectFansList': forUser(({ body }) => {
    const { userId, keyword } = body.queryParams ?? {}
    return paged(
      fans().filter((fan) => fan.inviterId === userId && matchesKeyword(keyword, fan)),
      body,
    )
  }),
  'POST /api/userFans/getFansReportOverview': forUser(() => {
    const [direct, recommended] = [ofDepth(1), ofDepth(2)].map(counts)
    return {
      directTotal: direct!.totalFansNum,
      directEffective: direct!.effectiveFansNum,
      recommendTotal: recommended!.totalFansNum,
      recommendEffective: recommended!.effectiveFansNum,
    }
  }),
  'POST /api/userFans/getFansReport': forUser(({ body }) => report(body)),
})
