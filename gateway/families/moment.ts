import type { AllianceType } from '@/base/platforms'
import type { DailyReportItem } from '@/common/service/dailyReports'
import type { GoodsMaterialItem, MaterialItem, MomentCategory } from '@/pages/moment/momentRequests'
import { detailOf, type SampleGoods, searchGoods } from '../data/goods'
import { avatarPicture, iconPicture } from '../data/pictures'
import { ago } from '../data/time'
import { type Fields, family, paged } from '../family'

const sub = (categoryId: number, categoryName: string, categoryType: number, icon?: string): MomentCategory => ({
  categoryId,
  categoryName,
  categoryType,
  icon: icon && iconPicture(icon),
})
const categories: MomentCategory[] = [
  {
    ...sub(100, '今日必发', 1),
    subCategoryList: [
      sub(101, '早安问候', 1, 'sun'),
      sub(102, '省钱攻略', 1, 'money-bag'),
      sub(103, '新人教程', 1),
      sub(104, '节日祝福', 1),
    ],
  },
  {
    ...sub(20, '平台好物', 3),
    subCategoryList: [
      sub(21, '淘宝', 3),
      sub(22, '京东', 4),
      sub(23, '拼多多', 5),
      sub(24, '抖音', 8),
      sub(25, '唯品会', 9),
    ],
  },
  sub(30, '每日播报', 2),
  sub(40, '好物合集', 6),
  sub(50, '爆款素材', 7),
  // The operators have only just created this category, so it is still empty.
  { ...sub(60, '视频专区', 3), subCategoryList: [] },
  sub(70, '商学院', 10),
]
const reports = [
  { code: 'TB', name: '淘宝', platform: 'TAOBAO' },
  { code: 'JD', name: '京东', platform: 'JD' },
  { code: 'PDD', name: '拼多多', platform: 'PDD' },
] as const

/** The numbers of the platforms on this tab. */
const platforms: Record<number, AllianceType> = { 1: 'TAOBAO', 2: 'JD', 3: 'PDD', 4: 'DOUYIN', 5: 'VIP' }

const author = (place: number) => ({
  avatar: avatarPicture(`author${place % 4}`),
  nickname: ['栗舟选品官', '省钱小能手', '好物研究所', '团长阿栗'][place % 4],
  effectiveTime: ago({ minutes: 12 + place * 47 }),
})
/** Returns one to nine pictures. */
const pictures = (item: SampleGoods, place: number) => {
  const views = detailOf(item).imageUrls
  return Array.from({ length: [1, 4, 3, 6, 9, 2][place % 6]! }, (_, view) => views[view % views.length]!)
}
const media = (item: SampleGoods, place: number) =>
  place % 5 === 3
    ? { mode: 1, video: '/sample/video.webm', videoImage: item.image }
    : { mode: 0, images: pictures(item, place) }

const platformMaterial = (item: SampleGoods, place: number): MaterialItem => ({
  ...author(place),
  ...media(item, place),
  content: `【${item.shortTitle}】<br>原价${item.originalPrice}元，券后只要<b>${item.currentPrice}元</b><br>${item.recommendReason || '家里常备，趁活动多囤两件'}`,
  shareContent: `${item.shortTitle} 券后${item.currentPrice}元`,
  // Some materials don't refer to any goods.
  ...(place % 7 !== 5 && {
    originGoodsId: item.originGoodsId,
    platformType: item.allianceType,
    imageUrl: item.image,
    title: item.title,
    realPrice: item.currentPrice,
    couponAmount: item.allianceType === 'VIP' ? 0 : item.couponAmount,
    cashBackAmount: item.cashbackAmount,
  }),
  shareComment: place % 3 === 2 ? '' : `.手慢无，${item.salesVolume}人已经下单`,
})

const greetings = [
  '早安！新的一天，从省钱开始☀️<br>今天的外卖红包已经到账，点外卖前记得先领',
  '买东西前先查券，一年能省出一趟旅行✈️<br><br>淘宝、京东、拼多多都能查，复制标题打开栗舟就行',
  '还在原价买？同一件商品，领券再下单立省三成💰',
  '周末大扫除清单来啦🧹<br>洗衣液、垃圾袋、抽纸，囤货正当时',
]
const circleMaterials = (category: number) =>
  searchGoods({ category: 1 + (category % 6) })
    .slice(0, 23)
    .map(
      (item, place): MaterialItem => ({
        ...author(place),
        ...media(item, place),
        content: greetings[(place + category) % greetings.length],
        shareContent: greetings[(place + category) % greetings.length],
        shareComment: place % 2 ? '' : '下载栗舟：#下载地址#<br>填我的邀请码：#邀请码#',
        downloadLink: '/sample/venue',
      }),
    )

const ownGoodsMaterials = () =>
  searchGoods({ sort: 'earnings' })
    .slice(0, 24)
    .map((item, place): MaterialItem => {
      const { originGoodsId, allianceType, title, currentPrice, couponAmount, cashbackAmount, image } = item
      return {
        ...author(place),
        mode: 0,
        // The first picture is a badge, which isn't part of the post.
        images: [iconPicture('fire'), ...pictures(item, place).map((url) => `${url}?size=800`)],
        content: `${item.shortTitle}，回购率超高的一款<br>今天补贴价${currentPrice}元`,
        shareContent: `${item.shortTitle}，回购率超高的一款<br>今天补贴价${currentPrice}元`,
        shareComment: '我的邀请码：#邀请码#',
        goodsDisclosureInfo: {
          originGoodsId,
          allianceType,
          title,
          currentPrice,
          couponAmount: allianceType === 'VIP' ? 0 : couponAmount,
          cashBackAmount: cashbackAmount,
          detailImage: [image],
        },
      }
    })

const goodsMaterials = () =>
  Array.from({ length: 18 }, (_, place): GoodsMaterialItem => {
    const goods = searchGoods({ category: 1 + (place % 8), sort: 'sales-down' }).slice(
      place,
      place + [6, 4, 9, 1, 3][place % 5]!,
    )
    return {
      ...author(place),
      mode: 0,
      content: `${goods[0]?.category ?? '好物'}专场，${goods.length}件闭眼入👇<br>全部领券价，喜欢哪件点哪件`,
      goodsList: goods.map(
        ({ originGoodsId, allianceType, title, image, currentPrice, originalPrice, cashbackAmount, storeName }) => ({
          originGoodsId,
          platformType: allianceType,
          title,
          goodsUrl: image,
          realPrice: currentPrice,
          originalPrice,
          cashBackAmount: cashbackAmount,
          storeName,
        }),
      ),
    }
  })

const dailyReports = ({ code, keyword = '' }: Fields) => {
  const { name, platform } = reports.find((each) => each.code === code) ?? reports[0]
  const goods = searchGoods({ platform, keyword })
  return Array.from({ length: Math.min(22, Math.ceil(goods.length / 3)) }, (_, place): DailyReportItem => {
    const some = goods.slice(place * 3, place * 3 + 3)
    return {
      platformType: platform,
      nickname: `${name}好价播报`,
      effectiveTime: ago({ minutes: 5 + place * 31 }),
      images: some.slice(0, 1 + (place % 3)).map(({ image }) => image),
      content: [
        { content: `${name}${10 + (place % 12)}点场，好价来了` },
        ...some.map(({ shortTitle, currentPrice, originGoodsId: item_id }) => ({
          content: `${shortTitle} 到手${currentPrice}元`,
          item_id,
        })),
        { content: '', coupon_url: `先领券再下单 ${some[0]?.goodsUrl} 每天可领` },
      ],
    }
  })
}

export default family({
  'GET /api/storeMaterial/getCategoryAll': () => categories,
  'GET /api/storeMaterial/getDailyReportCategoryAll': () => reports.map(({ code, name }) => ({ code, name })),
  'POST /api/storeMaterial/getPromotionPage': ({ body }) => {
    const category = Number(body.queryParams?.categoryType)
    return paged(category === 12 ? ownGoodsMaterials() : circleMaterials(category), body)
  },
  'POST /api/storeMaterial/getPlatformPromotionPage': ({ body }) => {
    const { platform } = body.queryParams ?? {}
    if (platform === 6) return paged(goodsMaterials(), body)
    return paged(
      searchGoods({ platform: platforms[platform], sort: 'sales-down' }).slice(0, 26).map(platformMaterial),
      body,
    )
  },
  'POST /api/storeMaterial/getDailyReportPromotionPage': ({ body }) =>
    paged(dailyReports(body.queryParams ?? {}), body),
})
