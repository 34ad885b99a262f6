import dayjs from 'dayjs'
import { remember } from '../state'
import { chance } from './chance'
import { cities, cityAt, type SampleCity } from './cities'
import { iconPicture, squarePicture } from './pictures'

const minute = 60_000

const dishes = [
  ['steaming-bowl', '兰州拉面', '老街面馆', '重庆小面'],
  ['bento-box', '一口便当', '明炉烧腊饭', '日式定食屋'],
  ['hamburger', '街角汉堡', '麦香炸鸡'],
  ['bubble-tea', '茶山奶茶', '半糖茶铺'],
  ['dumpling', '手工水饺', '小笼馆'],
  ['pizza', '石炉披萨'],
  ['pot-of-food', '砂锅粥铺', '麻辣烫小馆'],
  ['sushi', '鲜寿司'],
] as const

interface Shop {
  shopOriginId: string
  name: string
  logo: string
  platform: 1 | 2
  longitude: number
  latitude: number
}

/** Splits an id into the city, the number of the shop and the number of the plan. */
const partsOf = (id: string) => {
  const [code = '', shop = '', plan = ''] = id.split('-')
  return {
    city: cities.find(({ administrativeCode }) => administrativeCode === code) ?? cities[0]!,
    shop: Number(shop),
    plan: Number(plan),
  }
}

const shopIn = ({ administrativeCode, ...middle }: SampleCity, place: number): Shop => {
  const shopOriginId = `${administrativeCode}-${place}`
  const { next, pick, in100 } = chance(`dine${shopOriginId}`)
  const [icon, ...names] = pick(dishes)
  const name = pick(names)
  const near = (degrees: number) => degrees + (next() - 0.5) / 12
  return {
    shopOriginId,
    name: `${name}（${pick(['人民路', '大学城', '火车站', '万达', '中心广场'])}店）`,
    logo: squarePicture(icon, name),
    platform: in100(60) ? 1 : 2,
    longitude: near(middle.longitude),
    latitude: near(middle.latitude),
  }
}

const opened = Date.now()

const planOf = (shop: Shop, place: number) => {
  const planId = `${shop.shopOriginId}-${place}`
  const { in100, pick, whole } = chance(planId)
  const totalStock = pick([10, 20, 50])
  const isHot = in100(20)
  // The last places of a popular plan are taken one after the other while the user is looking.
  const left = isHot ? whole(0, 9) - Math.floor((Date.now() - opened) / (2 * minute)) : whole(3, totalStock)
  const taken = signups().filter((signup) => signup.planId === planId).length
  const isShare = in100(35)
  const mustReview = in100(50)
  const minAmount = isShare ? 0 : pick([0, 15, 20, 25])
  return {
    planId,
    totalStock,
    restStock: Math.max(left - taken, 0),
    commissionType: isShare ? 2 : 1,
    commission: isShare ? pick([0, 12, 15]) : pick([8, 10, 12, 15]),
    ratio: isShare ? pick([50, 70, 80]) : null,
    minAmount,
    planType: mustReview ? 1 : 0,
    planTypeCh: mustReview ? '图文反馈' : '无需评价',
    planTypeDescCh: mustReview ? '收货后完成图文评价，并提交截图' : '完成订单即可',
    specialContent: null,
    startTime: dayjs().startOf('day').add(6, 'hour').unix(),
    endTime: dayjs().endOf('day').unix(),
    serverTime: dayjs().unix(),
  }
}
const plansOf = (shop: Shop) =>
  Array.from({ length: chance(`plans${shop.shopOriginId}`).whole(1, 3) }, (_, place) => planOf(shop, place + 1))

interface Signup {
  signupId: string
  planId: string
  telephone: string
  /** The time of the sign-up, in ms. */
  at: number
  orderedAt?: number
  reviewedAt?: number
  cancelledAt?: number
}
export const signups = () =>
  remember('dineAndDash', () => {
    const ago = (hours: number) => Date.now() - hours * 60 * minute
    const before = (place: number, rest: Partial<Signup> & { at: number }): Signup => {
      const shop = shopIn(cities.find(({ name }) => name === '杭州')!, place)
      return { signupId: String(9000 + place), planId: `${shop.shopOriginId}-1`, telephone: '13800138000', ...rest }
    }
    return [
      before(38, { at: ago(1), orderedAt: ago(0.9) }),
      before(39, { at: ago(26), orderedAt: ago(25.8), reviewedAt: ago(24) }),
      before(40, { at: ago(50), orderedAt: ago(49.8), reviewedAt: ago(48) }),
      before(41, { at: ago(74) }),
      before(42, { at: ago(98), cancelledAt: ago(97.9) }),
    ]
  })

const orderTime = { 1: 30 * minute, 2: 180 * minute }

const invalid = (failReason: string) => ({ state: 90, stateDesc: '已失效', failReason })

/**
 * Returns the current status of a sign-up. The review and the refund take a minute each, and every fourth review fails.
 */
const statusOf = (
  { signupId, at, orderedAt, reviewedAt, cancelledAt }: Signup,
  platform: 1 | 2,
  mustReview: boolean,
) => {
  const now = Date.now()
  if (cancelledAt) return invalid('已取消报名')
  if (!orderedAt) return now > at + orderTime[platform] ? invalid('超时未下单') : { state: 10, stateDesc: '待下单' }
  if (mustReview && !reviewedAt) {
    return now > orderedAt + 24 * 60 * minute ? invalid('超时未评价') : { state: 20, stateDesc: '待评价' }
  }
  const done = reviewedAt ?? orderedAt
  if (now < done + minute) return mustReview ? { state: 30, stateDesc: '待审核' } : { state: 20, stateDesc: '已下单' }
  if (mustReview && Number(signupId) % 4 === 0) return invalid('评价未通过审核：图片不清晰')
  return now < done + 2 * minute ? { state: 40, stateDesc: '返现中' } : { state: 50, stateDesc: '已完成' }
}

/** Returns a sign-up in the gateway's format. */
export const signupDetails = (signup: Signup) => {
  const { city, shop: shopPlace, plan: planPlace } = partsOf(signup.planId)
  const shop = shopIn(city, shopPlace)
  const plan = planOf(shop, planPlace)
  const mustReview = plan.planType === 1
  const status = statusOf(signup, shop.platform, mustReview)
  const { signupId, telephone, at, orderedAt, reviewedAt } = signup
  const paidAmount = orderedAt ? 28.5 : null
  const refund = plan.ratio ? Math.round((paidAmount ?? 25) * plan.ratio) / 100 : plan.commission
  const reward = plan.ratio && plan.commission ? Math.min(refund, plan.commission) : refund
  const orderDeadline = at + orderTime[shop.platform]
  const reviewDeadline = orderedAt && mustReview ? orderedAt + 24 * 60 * minute : null
  const done = reviewedAt ?? orderedAt ?? 0
  /** What the user has to do next, if anything. */
  let next: { action: string; deadline: number | null } | undefined
  if (status.state === 10) next = { action: 'go_order', deadline: orderDeadline }
  if (status.state === 20 && mustReview) next = { action: 'submit_review', deadline: reviewDeadline }
  const page = `/sample/takeout/${signupId}`
  const miniProgram = { appid: null, path: `pages/order?signup=${signupId}`, originId: null }
  return {
    ...plan,
    ...status,
    signupId,
    telephone,
    platform: shop.platform,
    shopName: shop.name,
    shopLogo: shop.logo,
    signupTime: at,
    placeOrderTime: orderedAt ?? null,
    rewardTime: status.state === 50 ? dayjs(done + 2 * minute).format('YYYY-MM-DD HH:mm:ss') : null,
    orderDeadline,
    reviewDeadline,
    countdownDeadline: next?.deadline ?? null,
    progress: {
      signup: at,
      order: orderedAt ?? null,
      review: reviewedAt ?? null,
      reward: status.state === 40 || status.state === 50 ? done + minute : null,
      finish: status.state === 50 ? done + 2 * minute : null,
    },
    eCommission: status.state === 90 ? null : reward,
    actualCommission: status.state === 50 ? reward : null,
    rewardAmount: status.state === 50 ? reward : null,
    paidAmount,
    orderSn: orderedAt ? `3${signupId}00112233` : null,
    userOrderSn: null,
    actionButton: next?.action ?? null,
    actionUrl: next
      ? {
          dpUrl: `${shop.platform === 1 ? 'takeout' : 'flashbuy'}://order?url=${page}`,
          wxMini: { mt: miniProgram, elm: miniProgram },
          h5: { mt: page, elm: page },
          mtMonitor: null,
        }
      : null,
  }
}
export const findSignup = (id: unknown) => signups().find(({ signupId }) => signupId === String(id))

const running = () =>
  signups()
    .map(signupDetails)
    .filter(({ state }) => state < 50)
const signupAt = (shop: Shop) => {
  const found = running().find(({ planId }) => planId.startsWith(`${shop.shopOriginId}-`))
  return found && { signupId: found.signupId, planId: found.planId }
}
export const dailyLimit = 5
export const signedUpToday = () => signups().filter(({ at }) => dayjs(at).isSame(dayjs(), 'day')).length

const platformOf = ({ platform }: Shop) => ({
  platform,
  platformName: platform === 1 ? '美团' : '饿了么',
  platformLogo: platform === 1 ? '/static/images/life/grid_2.png' : iconPicture('high-voltage'),
})

export interface Position {
  mapLat: string
  mapLon: string
}
const metresTo = (shop: Shop, { mapLat, mapLon }: Position): number =>
  Number(mapLat) ? Math.hypot(shop.latitude - Number(mapLat), (shop.longitude - Number(mapLon)) * 0.86) * 111_000 : 0
const distanceText = (metres: number): string => {
  if (!metres) return ''
  return metres < 1000 ? `${Math.round(metres)}m` : `${(metres / 1000).toFixed(1)}km`
}

/** Returns the shops around a position. Most cities have about forty. 三沙 has none. */
export const shopsNear = (position: Position) => {
  const city = Number(position.mapLat)
    ? cityAt({ latitude: position.mapLat, longitude: position.mapLon })
    : cities.find(({ name }) => name === '杭州')!
  return Array.from({ length: city.name === '三沙' ? 0 : 43 }, (_, place) => {
    const shop = shopIn(city, place)
    const metres = metresTo(shop, position)
    const localSignup = signupAt(shop)
    return {
      ...platformOf(shop),
      shopOriginId: shop.shopOriginId,
      name: shop.name,
      logo: shop.logo,
      distance: distanceText(metres),
      metres,
      buttonStatus: localSignup ? 'signed' : null,
      localSignup: localSignup ?? null,
      planList: plansOf(shop),
    }
  })
}

const rule = `<p style="color: #333">1. 报名成功后，请在截止时间内下单，超时报名自动失效。</p><br><br>
<p>2. 下单的手机号须与报名的一致。</p><br/>
<p><span style="color: #ff2d35">3. 使用“叠红包”的订单不返现。</span></p>
<p>4. 返现将在订单完成、评价通过审核后到账。</p>`

export const planInfo = (planId: string, position: Position) => {
  const { city, shop: shopPlace, plan } = partsOf(planId)
  if (!plan) return null
  const shop = shopIn(city, shopPlace)
  const localSignup = signupAt(shop)
  let buttonStatus: 'signed' | 'daily_limit' | null = null
  if (signedUpToday() >= dailyLimit) buttonStatus = 'daily_limit'
  if (localSignup) buttonStatus = 'signed'
  return {
    ...platformOf(shop),
    name: shop.name,
    logo: shop.logo,
    distance: distanceText(metresTo(shop, position)),
    buttonStatus,
    localSignup: localSignup ?? null,
    rule,
    limitBuyCh: '每人每天限参与1次',
    plan: planOf(shop, plan),
  }
}
