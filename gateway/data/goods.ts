import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { chance } from './chance'
import { qrCodeTo } from './pictures'
import { type Product, products, specialProducts } from './products'
import { ahead } from './time'

export interface SampleGoods extends GoodsItem {
  allianceType: AllianceType
  originGoodsId: string
  category: string
  cid1: string
  title: string
  storeName: string
  image: string
  goodsUrl: string
  couponLink: string
  originalPrice: number
  currentPrice: number
  couponAmount: number
  cashbackAmount: number
  shareEarnings: number
  subsidyAmount: number
  salesVolume: number
  isCompare: boolean
  productOpenId?: string
}

/**
 * For each platform: the percentage of products that it offers, how its shops are named, and the
 * format of its goods ids.
 */
const shops: Partial<
  Record<AllianceType, { share: number; store: string; id: (digits: (count: number) => string) => string }>
> = {
  TAOBAO: { share: 75, store: '旗舰店', id: (digits) => `6${digits(11)}` },
  TIANMAO: { share: 45, store: '天猫旗舰店', id: (digits) => `7${digits(11)}` },
  JD: { share: 75, store: '京东自营旗舰店', id: (digits) => `100${digits(9)}` },
  PDD: { share: 75, store: '品牌工厂店', id: (digits) => `E9${digits(14)}` },
  DOUYIN: { share: 60, store: '官方旗舰店', id: (digits) => `35${digits(17)}` },
  VIP: { share: 45, store: '品牌特卖', id: (digits) => `69${digits(17)}` },
  KUAISHOU: { share: 45, store: '快手小店', id: (digits) => `22${digits(12)}` },
  SUNING: { share: 35, store: '苏宁自营店', id: (digits) => `12${digits(9)}` },
  TB_LIVE: { share: 25, store: '直播间', id: (digits) => `8${digits(11)}` },
  KAOLA: { share: 8, store: '海外旗舰店', id: (digits) => digits(8) },
  DUOMAI: { share: 6, store: '商城', id: (digits) => digits(9) },
  XY: { share: 90, store: '', id: (digits) => `8${digits(11)}` },
}
const specialPlatforms: Record<string, AllianceType[]> = {
  免税美妆: ['TXYX'],
  生活服务: ['MEITUAN', 'ELEME'],
  出行旅游: ['FEIZHU', 'DIDI'],
  酒店门票: ['FEIZHU'],
}

/** The categories of the sample's shops in display order. A category's id is its position, starting at 1. */
export const categories = [...new Set(products.map((product) => product.category))]

const yuan = (cents: number) => Math.round(cents) / 100
const reasons = [
  '源头工厂直供，品质稳定，复购率高',
  '近30天好评过万，囤货正合适',
  '价格为近期新低，喜欢的抓紧入',
  '材质扎实做工细，自用送人都体面',
]
const openings = [
  '',
  '',
  '',
  '',
  '',
  '',
  '',
  '【拍2件更省】',
  '【限时直降】',
  '【官方正品】',
  '【顺丰包邮】',
  '【回购榜】',
]
const provinces = ['北京', '上海', '广东', '浙江', '江苏', '四川', '湖北', '山东', '福建', '湖南', '陕西', '重庆']

const offer = (product: Product, allianceType: AllianceType, place: number): SampleGoods => {
  const { next, whole, in100, pick, digits } = chance(`${allianceType}${product.maker}${product.name}`)
  const shop = shops[allianceType]
  const originGoodsId = shop?.id(digits) ?? digits(12)
  const size = pick(product.sizes)
  const name = product.name.split(' ')[0]!

  const original =
    Math.round(product.price * (1 + 0.35 * product.sizes.indexOf(size)) * (0.94 + next() * 0.16) * 10) * 10
  const isVip = allianceType === 'VIP'
  const ratio = whole(55, 90) / 100
  // A coupon takes 5 to 35 percent off, in whole yuan.
  const coupon = !isVip && in100(70) ? Math.max(1, Math.floor((original * whole(5, 35)) / 10000)) : 0
  const current = isVip ? Math.round(original * ratio) : original - coupon * 100
  const commission = Math.round((current * whole(15, 180)) / 1000)
  const subsidy = in100(18) ? Math.round(commission * 0.3) : 0
  const earnings = commission + subsidy
  const isTaobao = allianceType === 'TAOBAO' || allianceType === 'TIANMAO'
  const hasGovSubsidy = ['家用电器', '手机数码'].includes(product.category) && (allianceType === 'JD' || in100(30))
  const goodsUrl = `/sample/shop/${allianceType}/${originGoodsId}`

  return {
    allianceType,
    allianceTypeId: isTaobao ? Number(allianceType === 'TIANMAO' || in100(50)) : null,
    originGoodsId,
    id: place,
    category: product.category,
    cid1: String(categories.indexOf(product.category) + 1),
    cid2: `${categories.indexOf(product.category) + 1}${String(place % 4).padStart(2, '0')}`,
    cid3: '',
    subdivisionId: String(categories.indexOf(product.category) + 1),
    subdivisionName: product.category,
    hotSaleRank: whole(1, 30),
    title: `${allianceType === 'XY' ? '九成新 ' : pick(openings)}${product.maker}${product.name} ${size}`,
    shortTitle: `${product.maker}${name}`,
    storeName:
      allianceType === 'XY'
        ? `${pick(['小林', '阿布', '木木', '橙子', '老周', '青青'])}的闲置`
        : `${product.maker}${shop?.store ?? ''}`,
    recommendReason: in100(60) ? pick(reasons) : '',
    image: `/sample/picture/${product.icon}-${place}.svg`,
    goodsUrl,
    couponId: coupon ? digits(10) : '',
    couponLink: coupon ? `${goodsUrl}?coupon=${coupon}` : '',
    originalPrice: yuan(original),
    currentPrice: yuan(current),
    couponAmount: isVip ? ratio : coupon,
    couponConditions: coupon && in100(40) ? Math.floor(original / 100) : 0,
    couponEndTime: coupon ? ahead({ days: whole(1, 20) }) : undefined,
    discount: isVip ? `${(ratio * 10).toFixed(1)}折` : '',
    cashbackAmount: yuan(earnings),
    shareEarnings: yuan(earnings),
    commissionAmount: yuan(commission),
    subsidyAmount: yuan(subsidy),
    upgradeShareEarnings: yuan(earnings * 1.25),
    selfSave: yuan(original - current + earnings),
    salesVolume: Math.floor(10 ** (1 + next() * 4.3)),
    officialDiscountDesc: in100(25) ? `官方立减${whole(5, 15)}%` : '',
    subsidyDesc: in100(15) ? '百亿补贴' : '',
    taoGoldCoin: isTaobao && in100(30) ? '淘金币可抵3%' : '',
    taoBaoCoinsDesc: isTaobao && in100(30) ? '淘金币可抵3%' : '',
    limitedTimeSubsidyDesc: in100(10) ? '限时补贴' : '',
    isCompare: allianceType === 'PDD' && in100(8),
    isExpandZone: isTaobao && subsidy > 0,
    govSubsidy: hasGovSubsidy
      ? {
          tagName: '国家补贴',
          maxRebate: 15,
          minRebate: 15,
          maxDiscount: yuan(current * 0.15),
          provinceList: provinces.slice(0, whole(4, 12)),
        }
      : undefined,
    ...(allianceType === 'TB_LIVE' && { promotionId: `live${digits(12)}` }),
    ...(allianceType === 'DOUYIN' && { productOpenId: digits(19), qrCodeUrl: qrCodeTo(goodsUrl) }),
  }
}

/**
 * Goods with special behaviour. They appear in lists like all others, and you can find them by
 * the words in their titles.
 */
const odd = (
  category: string,
  icon: string,
  maker: string,
  name: string,
  price: number,
  platform: AllianceType,
  fields = {},
) => ({
  ...offer({ category, icon, maker, name, sizes: ['礼盒'], price }, platform, 9000 + price),
  ...fields,
})
const ownUse = { selfPurchaseOnly: true, traceCode: 'TRACE2001' }
export const oddGoods = {
  soldOut: odd('美妆护肤', 'lotion-bottle', '山茶里', '周年限量精华 已抢光', 99, 'TAOBAO', { salesVolume: 52000 }),
  /** The gateway refuses to convert its link. */
  notPromoted: odd('居家日用', 'couch-and-lamp', '拾光里', '门店专享落地灯 暂不支持推广', 188, 'TAOBAO'),
  /** Users earn nothing when they buy this themselves. */
  comparison: odd('手机数码', 'battery', '电小满', '迷你充电宝 比价商品', 69, 'PDD', { isCompare: true }),
  /**
   * These are only for the user's own purchase: the first comes with gift money, the second with a subsidy
   * instead of the commission.
   */
  giftSubsidy: odd('食品零食', 'chestnut', '栗香坊', '板栗仁 自购礼金补贴', 39, 'TAOBAO', {
    ...ownUse,
    subsidyType: 'C补',
    subsidyPromotionFee: 8,
    zgBtCode: 'ZGBT2001',
  }),
  commissionSubsidy: odd('生鲜水果', 'ear-of-corn', '青禾记', '杂粮组合 自购0佣补贴', 29, 'TAOBAO', {
    ...ownUse,
    subsidyAmount: 3,
    cashbackAmount: 0,
    shareEarnings: 0,
    commissionAmount: 0,
    zgBtCode: 'ZGBT2002',
  }),
}

const secondHandCategories = ['手机数码', '鞋靴箱包', '运动户外']
const everywhere = products.flatMap((product) =>
  Object.entries(shops).flatMap(([platform, { share }]) =>
    chance(`${product.name}${platform}`).in100(share) &&
    (platform !== 'XY' || secondHandCategories.includes(product.category))
      ? [{ product, platform: platform as AllianceType }]
      : [],
  ),
)
const special = specialProducts.flatMap((product) =>
  specialPlatforms[product.category]!.map((platform) => ({ product, platform })),
)

/** The goods of all platforms in a mixed order, which is the same at every start. */
export const goods: readonly SampleGoods[] = [
  ...[...everywhere, ...special].map(({ product, platform }, place) => offer(product, platform, place + 1)),
  ...Object.values(oddGoods),
]
  .map((item) => ({ item, order: chance(item.originGoodsId).next() }))
  .sort((a, b) => a.order - b.order)
  .map(({ item }) => item)

const byId = new Map(goods.map((item) => [item.originGoodsId, item]))

/** Finds goods by their id, the address of their page, their live promotion or their open id. */
export function findGoods(id: unknown): SampleGoods | undefined {
  if (!id) return undefined
  const text = String(id)
  const isMeant = (item: SampleGoods) =>
    text.includes(item.goodsUrl) || [String(item.id), item.promotionId, item.productOpenId].includes(text)
  return byId.get(text) ?? goods.find(isMeant)
}

const orders = {
  'price-down': (a: SampleGoods, b: SampleGoods) => b.currentPrice - a.currentPrice,
  price: (a: SampleGoods, b: SampleGoods) => a.currentPrice - b.currentPrice,
  'sales-down': (a: SampleGoods, b: SampleGoods) => b.salesVolume - a.salesVolume,
  sales: (a: SampleGoods, b: SampleGoods) => a.salesVolume - b.salesVolume,
  rate: (a: SampleGoods, b: SampleGoods) => b.shareEarnings / b.currentPrice - a.shareEarnings / a.currentPrice,
  earnings: (a: SampleGoods, b: SampleGoods) => b.shareEarnings - a.shareEarnings,
}

export interface GoodsSearchOptions {
  /** Words that all have to occur in the title, the shop's name or the category. */
  keyword?: string
  platform?: AllianceType | readonly AllianceType[]
  /** The category's name or its id. */
  category?: string | number
  sort?: keyof typeof orders
  filter?: (item: SampleGoods) => unknown
}

export const searchGoods = ({ keyword = '', platform, category, sort, filter }: GoodsSearchOptions): SampleGoods[] => {
  const words = keyword.toLowerCase().split(/\s+/).filter(Boolean)
  const found = goods.filter((item) => {
    const text = `${item.title}${item.storeName}${item.category}`.toLowerCase()
    return (
      (!platform || [platform].flat().includes(item.allianceType)) &&
      (!category || item.category === category || item.cid1 === String(category)) &&
      words.every((word) => text.includes(word)) &&
      (!filter || filter(item))
    )
  })
  return sort ? found.sort(orders[sort]) : found
}

/** Converts a list's record to the one for the detail page, which contains more. */
export const detailOf = ({ couponLink, ...item }: SampleGoods) => {
  const [, icon, place] = item.image.match(/picture\/(.+)-(\d+)\.svg/)!
  return {
    ...item,
    // Only lists use this field for Vipshop's discount rates. Everywhere else a coupon is an amount.
    couponAmount: item.allianceType === 'VIP' ? 0 : item.couponAmount,
    couponUrl: couponLink,
    imageUrls: [0, 1, 2, 3].map((view) => `/sample/picture/${icon}-${place}-${view}.svg`),
    detailImages: [1, 2, 3, 4].map((part) => `/sample/detail/${icon}-${place}-${part}.svg`),
  }
}
