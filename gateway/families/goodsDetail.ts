import Big from 'big.js'
import dayjs from 'dayjs'
import type { AllianceType } from '@/base/platforms'
import { chance } from '../data/chance'
import { detailOf, findGoods, oddGoods, type SampleGoods, searchGoods } from '../data/goods'
import { collected } from '../data/goodsHistory'
import { team } from '../data/users'
import { type Fields, fail, family, forUser } from '../family'
import { remember } from '../state'

const alerts = () => remember('alerts', () => new Map<string, string>())

const requestedGoods = ({ originGoodsId }: Fields): SampleGoods =>
  findGoods(originGoodsId) ?? fail(1004, '商品不存在或已下架')

const materials = (item: SampleGoods) => {
  const buyer = chance(item.originGoodsId).pick(team)
  const text = `${item.shortTitle}\n原价${item.originalPrice}元，券后${item.currentPrice}元`
  return {
    communityMaterials: {
      content: [
        { type: 1, content: `${text}\n${item.recommendReason || '囤货好时机，手慢无'}`, isGoods: true, ...pick(item) },
        { type: 2, content: item.image },
        { type: 1, content: '今天的好价就到这里，喜欢的别错过～' },
      ],
    },
    momentsMarketingInfo: {
      avatar: buyer.avatar,
      nickname: buyer.nickname,
      title: item.shortTitle,
      actualPrice: item.currentPrice,
      desc: '自用回购第三次，真心推荐',
      images: detailOf(item).imageUrls.slice(0, 3),
      circleText: `${item.storeName}<br>领券后再下单`,
      tpwd: '长按复制，打开App即可领券',
      allianceType: item.allianceType,
    },
  }
}
const pick = ({ originGoodsId, allianceType }: SampleGoods) => ({ originGoodsId, allianceType })

/** Prices for ninety days, ending with today's price. */
const priceTrend = ({ originGoodsId, currentPrice }: SampleGoods) => {
  const { next, in100 } = chance(`trend${originGoodsId}`)
  let level = 1
  return Array.from({ length: 90 }, (_, days) => {
    if (days && in100(12)) level = 0.95 + next() * 0.25
    return {
      recordDate: dayjs().subtract(days, 'day').format('YYYY-MM-DD'),
      price: new Big(currentPrice).times(level).round(2).toNumber(),
    }
  }).reverse()
}

export default family({
  'POST /api/goodsDetail/getGoodsDetail': ({ body, isSignedIn }) => {
    const item = findGoods(body.originGoodsId)
    // Goods that are sold out or unknown have no id. The page then shows a notice.
    if (!item || item === oddGoods.soldOut) return { originGoodsId: '' }
    const targetPrice = alerts().get(item.originGoodsId)
    return {
      ...detailOf(item),
      isCollected: isSignedIn && collected().has(item.originGoodsId),
      subscribeStatus: isSignedIn && targetPrice !== undefined,
      targetPrice: targetPrice ?? '',
    }
  },
  'POST /api/goodsDetail/getPriceTrendV2': ({ body }) => priceTrend(requestedGoods(body)),
  'POST /api/goodsDetail/getSimilarGoodsRecommend': ({ body }) => {
    const item = requestedGoods(body)
    const { category, allianceType: platform } = item
    return searchGoods({ category, platform, filter: (other) => other !== item }).slice(0, 12)
  },
  'POST /api/goodsDetail/getGoodsDetailCommunityMaterialListDTO': ({ body }) => materials(requestedGoods(body)),
  'POST /api/goodsDetail/getHotSalesRanking': ({ body }) =>
    searchGoods({
      category: body.subdivisionId,
      platform: body.allianceType as AllianceType,
      sort: 'sales-down',
    }).slice(0, 30),
  'POST /api/mktPukBanner/playDetailBroadcast': () =>
    team
      .slice(0, 12)
      .map(({ nickname }, minutes) => ({ nickname, time: `${minutes + 1}分钟前`, content: '下单了该商品' })),

  'POST /api/goodsDetail/subscribeGetGoodsDetail': forUser(({ body }) => {
    alerts().set(requestedGoods(body).originGoodsId, String(body.targetPrice))
  }),
  'POST /api/goodsDetail/stopSubscribeGetGoodsDetail': forUser(({ body }) => {
    alerts().delete(body.originGoodsId)
  }),
})
