import { chance } from '../data/chance'
import { type SampleGoods, searchGoods } from '../data/goods'
import { taobao } from '../data/lists'
import { ago, ahead } from '../data/time'
import { family, paged } from '../family'

const welfareCategories = ['今日必抢', '食品零食', '居家日用', '美妆护肤', '生鲜水果', '手机数码']
const liveChannels = ['精选', '美妆护肤', '食品零食', '居家日用', '女装', '手机数码']
/**
 * Filters goods by a choice. Each choice has different goods, but always the same ones, also when the
 * user searches within it.
 */
const some =
  (choice: unknown, cases = 45) =>
  ({ originGoodsId }: SampleGoods) =>
    chance(JSON.stringify([choice, originGoodsId])).in100(cases)

/** Sales start on the hour. One is over, one is running, and three are still to come. */
const slots = () =>
  [
    { time: ago({ hours: 3 }), status: 0 },
    { time: ago({ hours: 1 }), status: 1 },
    { time: ahead({ hours: 1 }), status: 2 },
    { time: ahead({ hours: 3 }), status: 2 },
    { time: ahead({ hours: 5 }), status: 2 },
  ].map(({ time, status }) => ({ ddqTime: time.replace(/:\d\d:\d\d$/, ':00:00'), status }))

export default family({
  'GET /api/roz/taoBao/queryMarketObjectsTab': () =>
    liveChannels.map((name, place) => ({ channelId: String(5001 + place), name })),
  'POST /api/roz/taoBao/queryMarketObjects': ({ body }) => {
    const goods = searchGoods({ platform: 'TB_LIVE', filter: some(body.queryParams.channelId, 70) })
    return paged(
      goods.map((item) => ({ ...item, commission: item.commissionAmount, realPrice: item.currentPrice })),
      body,
    )
  },

  'POST /api/roz/taoBao/queryWelfareListBroadcast': () => [
    '今日清单已更新，好价先到先得',
    '大牌日化低至三折，囤货正当时',
    '生鲜专场每天上午10点上新',
  ],
  'POST /api/roz/taoBao/queryCategoryList': () => welfareCategories.map((name, id) => ({ id, name })),
  'POST /api/roz/taoBao/queryWelfareList': ({ body }) => {
    const id = Number(body.queryParams.id)
    const goods = searchGoods({
      platform: taobao,
      category: id ? welfareCategories[id] : undefined,
      filter: some(id, id ? 100 : 30),
    })
    return paged(
      goods.map(({ couponAmount, currentPrice, ...item }) => ({
        ...item,
        finalPrice: currentPrice,
        discountInfo: couponAmount ? `领${couponAmount}元券，拍1件` : '直接拍下立减',
      })),
      body,
    )
  },

  'POST /api/roz/taoBao/queryFlashSaleBroadcast': () => [
    '138****2046 刚刚抢到了板栗仁',
    '整点开抢，记得提前领券',
    '186****7713 刚刚抢到了洗衣凝珠',
  ],
  'POST /api/roz/taoBao/queryFlashSaleGoodsTime': slots,

  'POST /api/roz/taoBao/queryHotRankingBroadcast': () => ({
    updateTime: ahead({ hours: 1 }).replace(/:\d\d:\d\d$/, ':00:00'),
  }),
  'POST /api/roz/taoBao/queryHotRanking': ({ body }) => {
    const goods = searchGoods({ platform: taobao, sort: 'sales-down', filter: some(body.queryParams) })
    return paged(
      goods.map((item) => ({ ...item, twoHoursSales: Math.ceil(item.salesVolume / 5) })),
      body,
    )
  },

  'POST /api/roz/taoBao/querySignInRedActivity': () => ({ activityId: '20150318020002192', allianceType: 'TAOBAO' }),
  'POST /api/roz/taoBao/querySignInRedEnvelope': ({ body }) => {
    const { keyword, sort } = body.queryParams
    const sorts = { 1: 'price-down', 2: 'sales-down', 3: 'price' } as const
    return paged(
      searchGoods({ platform: taobao, keyword, sort: sorts[sort as keyof typeof sorts], filter: some(sort === 5) }),
      body,
    )
  },
})
