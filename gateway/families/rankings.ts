import type { AllianceType } from '@/base/platforms'
import type { GroupMaterialMessage, OrderedGoods, PromotedGoods } from '@/pages/ranking/rankingRequests'
import { chance } from '../data/chance'
import { detailOf, findGoods, type SampleGoods, searchGoods } from '../data/goods'
import { taobao } from '../data/lists'
import { avatarPicture } from '../data/pictures'
import { ago } from '../data/time'
import { type Fields, family, forUser, paged } from '../family'

/** The platforms, by their numbers in the hot-sales rankings. */
const hotPlatforms: (AllianceType | AllianceType[])[] = [taobao, 'JD', 'PDD', 'DOUYIN', 'VIP', 'KUAISHOU']
const orderPlatforms: Record<number, AllianceType> = { 1: 'DOUYIN', 2: 'KUAISHOU', 3: 'TAOBAO' }

/** Returns goods by their sales, highest first. Each choice has different goods. */
const sold = (platform: AllianceType | AllianceType[] | undefined, choice: Fields): SampleGoods[] => {
  const { in100 } = chance(JSON.stringify(choice))
  return searchGoods({ platform, filter: () => in100(60), sort: 'sales-down' })
}

const withOrders = (
  { originGoodsId, title, image, originalPrice, currentPrice, ...item }: SampleGoods,
  place: number,
): PromotedGoods => ({
  productId: originGoodsId,
  productImg: image,
  productName: title,
  rank: place + 1,
  price: originalPrice,
  couponPrice: currentPrice,
  cashbackAmount: item.cashbackAmount,
  gmv: currentPrice * item.salesVolume,
  commissionRate: 20,
  orderCount: item.salesVolume,
})

const groups = ['综合好价精选', '零食专场', '家清日用']
/** What the groups have posted about goods. The last post has no pictures. */
const posts = (item: SampleGoods): GroupMaterialMessage[] =>
  Array.from({ length: 13 }, (_, place) => ({
    msgId: `${item.originGoodsId}${place}`,
    roomId: 1 + (place % 3),
    roomType: 1 + (place % 3),
    roomName: groups[place % 3],
    roomAvatar: avatarPicture(`source${place % 3}`),
    sourceMaterial: 1,
    convertType: 2,
    publishTime: ago({ minutes: 2 + place * 50 }),
    promotionMsg: `${item.shortTitle}<br>券后${item.currentPrice}元，手慢无<br>领券下单：${item.goodsUrl}`,
    goodsLink: item.goodsUrl,
    allianceType: item.allianceType,
    originGoodsId: item.originGoodsId,
    imageContents: place < 12 ? detailOf(item).imageUrls.slice(0, 1 + (place % 4)) : [],
  }))

export default family({
  'POST /api/roz/taoBao/queryHotSalesRanking': ({ body }) => {
    const wanted = body.queryParams ?? {}
    const goods = sold(hotPlatforms[wanted.platformType], wanted)
    return paged(
      goods.map((item) => ({
        ...item,
        twoHoursSales: Math.ceil(item.salesVolume / 50),
        dailySales: Math.ceil(item.salesVolume / 8),
      })),
      body,
    )
  },
  'POST /api/goodsOrderRanking/getSalesRanking': forUser(({ body }) => {
    const goods = sold(undefined, body.queryParams).slice(0, 45)
    return paged(
      goods.map(
        ({ id, originGoodsId, allianceType, image, title, originalPrice }, place): OrderedGoods => ({
          id,
          goodsId: originGoodsId,
          allianceType,
          image,
          title,
          originalPrice,
          orderCount: 90 - place * 2,
        }),
      ),
      body,
    )
  }),
  'POST /api/roz/orderRanking/queryOrderRanking': ({ body }) => {
    const wanted = body.queryParams ?? {}
    return paged(sold(orderPlatforms[wanted.platform], wanted).slice(0, 50).map(withOrders), body)
  },
  'POST /api/vov/vovGroupMaterial/searchGoodsMaterialList': forUser(({ body }) => {
    const item = findGoods(body.queryParams?.originGoodsId)
    return paged(item ? posts(item) : [], body)
  }),
})
