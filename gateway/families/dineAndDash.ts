import {
  dailyLimit,
  findSignup,
  type Position,
  planInfo,
  shopsNear,
  signedUpToday,
  signupDetails,
  signups,
} from '../data/dineAndDash'
import { fail, family, forUser, paged } from '../family'

const shopsOnPage = 10

/** The tabs of the user's sign-ups. 1: still running, 2: completed, 3: invalid. */
const tabOf = ({ state }: { state: number }) => {
  if (state < 50) return 1
  return state === 50 ? 2 : 3
}

export default family({
  'POST /api/bwc/shop/list': ({ body }) => {
    const { platform, onlyOrder, ableJoin, sort, keyword, pageId } = body
    const shops = shopsNear(body as Position)
      .filter((shop) => !platform || shop.platform === Number(platform))
      .filter((shop) => shop.name.includes(keyword ?? ''))
      .map((shop) => ({ ...shop, planList: shop.planList.filter(({ planType }) => !onlyOrder || !planType) }))
      .filter(({ planList }) => planList.length && (!ableJoin || planList.some(({ restStock }) => restStock)))
    const most = (shop: (typeof shops)[number]) => Math.max(...shop.planList.map(({ commission }) => commission))
    shops.sort((a, b) => (sort === 'asc' ? a.metres - b.metres : most(b) - most(a)))
    const start = Number(pageId || 0)
    return { list: shops.slice(start, start + shopsOnPage), pageId: String(start + shopsOnPage) }
  },
  'POST /api/bwc/plan/info': ({ body }) => planInfo(String(body.planId), body as Position),

  'POST /api/bwc/signup': ({ body, user }) => {
    const info = planInfo(String(body.planId), body as Position)
    if (!info) fail(1004, '活动不存在')
    if (info.localSignup) fail(1005, '你已报名该店铺的活动')
    if (signedUpToday() >= dailyLimit) fail(1006, '今日报名次数已用完')
    if (!info.plan.restStock) fail(1007, '手慢了，名额已抢完')
    const signupId = String(9100 + signups().length)
    signups().unshift({
      signupId,
      planId: String(body.planId),
      telephone: body.telephone ?? user.mobile,
      at: Date.now(),
    })
    return { signupId }
  },
  'POST /api/bwc/signup/earliest': forUser(() => {
    const waiting = signups()
      .map(signupDetails)
      .filter(({ state }) => state === 10)
    return waiting.sort((a, b) => a.orderDeadline - b.orderDeadline)[0] ?? null
  }),
  'POST /api/bwc/signup/detail': forUser(({ body }) => {
    const signup = findSignup(body.signupId)
    return signup ? signupDetails(signup) : null
  }),
  'POST /api/bwc/signup/cancel': forUser(({ body }) => {
    const signup = findSignup(body.signupId)
    if (!signup || signupDetails(signup).state !== 10) fail(1008, '当前状态不能取消')
    signup.cancelledAt = Date.now()
  }),
  'POST /api/bwc/signup/records': forUser(({ body }) => {
    const inTab = signups()
      .map(signupDetails)
      .filter((signup) => tabOf(signup) === Number(body.tab))
    const { resultList, total } = paged(inTab, body)
    return { list: resultList, total }
  }),
})
