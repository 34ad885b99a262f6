import { paths } from '@/common/service/paths'
import { chance } from '../data/chance'
import { searchGoods } from '../data/goods'
import { fail, family, paged, post } from '../family'
import { remember } from '../state'

const units = ['斤', '袋', '盒', '件']

/**
 * Every third offer starts later, the first one within a few minutes. Some of the others are sold out, and some
 * don't say how many are left.
 */
const offers = searchGoods({ platform: ['TAOBAO', 'JD', 'PDD'], filter: ({ couponAmount }) => couponAmount > 0 })
  .slice(0, 45)
  .map(({ currentPrice, couponAmount, commissionAmount, image, title, ...item }, place) => {
    const { whole } = chance(`subsidy${item.originGoodsId}`)
    const total = place % 9 === 4 ? 0 : 200
    let surplus = total && whole(20, 180)
    if (place % 9 === 1) surplus = 0
    if (place % 9 === 2) surplus = total
    const isByRatio = place % 4 === 3
    return {
      originGoodsId: item.originGoodsId,
      allianceType: item.allianceType,
      originalPrice: item.originalPrice,
      title,
      image,
      activityId: 7000 + place,
      startsIn: place % 3 === 0 ? 90 + place * 1800 : 0,
      total,
      surplus,
      mainTitle: place % 3 ? '限时超补' : undefined,
      goodsSpec: `/${whole(2, 5)}${units[place % 4]}`,
      unitPrice: place % 2 ? `低至${(currentPrice / 3).toFixed(1)}元/${units[place % 4]}` : undefined,
      infoSubCopy: place % 5 ? undefined : '每人限补贴一单',
      subsidyType: isByRatio ? 2 : 0,
      subsidyRatio: isByRatio ? 10 : 0,
      subsidyMoney: whole(1, 9),
      commission: commissionAmount,
      couponConditionPrice: couponAmount,
      price: currentPrice,
    }
  })

const begin = () => remember('superSubsidyBegin', () => Date.now())
/** The ids of the activities for which a user has signed up. */
const signedUp = (userId: string): Set<number> => {
  const all = remember('superSubsidySignUps', () => new Map<string, Set<number>>())
  if (!all.has(userId)) all.set(userId, new Set())
  return all.get(userId)!
}

export default family({
  'POST /api/mktPukBanner/querySuperSubsidyGoods': (request) => {
    const own = request.isSignedIn ? signedUp(request.user.userId) : undefined
    const started = begin()
    const sinceBegin = Math.floor((Date.now() - started) / 1000)
    return paged(
      offers.map(({ startsIn, ...offer }) => ({
        ...offer,
        activityStatus: startsIn > sinceBegin ? 1 : 2,
        countdownSeconds: Math.max(startsIn - sinceBegin, 0),
        registerStatus: Number(own?.has(offer.activityId) ?? false),
      })),
      request.body,
    )
  },
  'POST /api/mktPukBanner/registerSuperSubsidy': ({ body, user }) => {
    const wanted = Number(body.activityId)
    if (!offers.some(({ activityId }) => activityId === wanted)) fail(1004, '活动已结束')
    signedUp(user.userId).add(wanted)
    return null
  },
  [post(paths.registerAllSuperSubsidy)]: ({ user }) => {
    const own = signedUp(user.userId)
    const before = own.size
    for (const { activityId } of offers) own.add(activityId)
    return { registerCount: own.size - before }
  },
})
