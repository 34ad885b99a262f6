import type { JumpAction } from '@/base/jumpAction'
import type { TongchengOffer, TravelOffer } from '@/pages/life/travelOffers'
import { chance } from '../data/chance'
import { cities } from '../data/cities'
import { meituanDeals } from '../data/lifeDeals'
import { bannerPicture, iconPicture } from '../data/pictures'
import { ahead } from '../data/time'
import { family, paged } from '../family'

const miniProgram = (name: string) => ({
  appOriginId: 'gh_tongcheng_sample',
  path: `pages/${name}`,
  xccPath: `pages/${name}`,
})
const page = (route: string): JumpAction => ({ type: 0, data: { route } })

const icon = (name: string, motif: string, route: string) => ({ ...page(route), name, imageUrl: iconPicture(motif) })
const activities = [
  {
    name: '出行',
    children: [
      icon('机票', 'airplane', '/pages/life/fz'),
      icon('火车票', 'high-speed-train', '/pages/life/tc'),
      icon('打车', 'taxi', '/pages/life/travel'),
      icon('汽车票', 'bus', '/pages/life/tc'),
    ],
  },
  {
    name: '住宿',
    children: [icon('美团酒店', 'hotel', '/pages/life/mt-hotel'), icon('民宿', 'house-with-garden', '/pages/life/fz')],
  },
  {
    name: '游玩',
    children: [icon('门票', 'ticket', '/pages/life/fz'), icon('乐园', 'ferris-wheel', '/pages/life/fz')],
  },
]

/** Meituan's numbers for the types of business behind the tabs: 3 is hotels, 4 is tickets. */
const kinds: Record<string, number> = { 1: 4, 2: 3, 4: 4, 5: 4 }
const dealsAt = (type: string, position: { longitude?: string; latitude?: string }) =>
  meituanDeals({ platform: 2, bizLine: kinds[type] ?? 4, listTopiId: Number(type) || 1, ...position })

/** Some offers are goods of the platform, some are pages of its mini program, and some are web pages. */
const linkFieldsOf = (type: string, id: string) => {
  if (type === '2') return { appOriginId: 'gh_tongcheng_sample', xccPath: `pages/hotel?id=${id}` }
  return type === '4' ? { linkUrl: '/sample/venue?title=演出' } : { originGoodsId: id }
}

const offer = (type: string, deal: ReturnType<typeof dealsAt>[number]): TravelOffer => {
  const { whole, in100, pick } = chance(`${type}${deal.skuViewId}`)
  return {
    itemImg: deal.itemImg,
    itemTitle: deal.itemTitle,
    estimatedMoney: deal.estimatedMoney,
    allianceType: 'FEIZHU',
    ...(type !== '4' && {
      commentScore: `${whole(42, 50) / 10}分`,
      tags: [pick(['亲子', '近地铁', '随时退']), '免预约'],
    }),
    ...(type === '4' && { showDate: ahead({ days: whole(3, 40) }).slice(0, 10), venueName: '大剧院' }),
    ...(in100(50) ? { sellPrice: deal.sellPrice, price: deal.sellPrice } : { miniPrice: deal.sellPrice }),
    shopName: type === '4' ? null : deal.brandName,
    ...linkFieldsOf(type, deal.skuViewId),
  }
}

const hasPlace = ({ longitude, latitude }: { longitude?: string; latitude?: string }) => Boolean(longitude && latitude)

export default family({
  'GET /api/travelZone/getTabs': () => [
    { name: '周边景点', value: '1' },
    { name: '附近酒店', value: '2' },
    { name: '机票特价', value: '3', ...miniProgram('flight') },
    { name: '演出赛事', value: '4' },
    { name: '全国门票', value: '5' },
  ],
  'GET /api/travelZone/getTravelActivity': () => activities,
  'GET /api/travelZone/getModule': () => [
    { ...page('/pages/life/fz'), imageUrl: bannerPicture('airplane', '飞猪旅行 机票酒店', 520) },
    { ...page('/pages/life/tc'), imageUrl: bannerPicture('high-speed-train', '同程旅行 火车汽车', 520) },
  ],
  'POST /api/travelZone/list': ({ body }) => {
    const { type = '', ...position } = body.queryParams ?? {}
    const isNear = type === '1' || type === '2'
    return paged(isNear && !hasPlace(position) ? [] : dealsAt(type, position).map((deal) => offer(type, deal)), body)
  },

  'GET /api/localLife/tc/tabList': () => [
    { name: '附近酒店', value: '0' },
    { name: '景点门票', value: '1' },
  ],
  'POST /api/localLife/tc/activity/queryActivityList': () =>
    [
      ['同程火车票', 'high-speed-train', '抢票不排队', 'train'],
      ['同程酒店', 'hotel', '满200减30', 'hotel'],
    ].map(([title = '', motif = '', description = '', name = ''], place) => ({
      id: 880 + place,
      title,
      description,
      pictureUrl: bannerPicture(motif, `${title} ${description}`),
      appOriginId: 'gh_tongcheng_sample',
      activityUrl: `pages/${name}`,
      activityH5Url: `/sample/venue?title=${title}`,
    })),
  'POST /api/localLife/tc/list': ({ body }) => {
    const { type, cityName = '' } = body.queryParams ?? {}
    const city = cities.find(({ name }) => name === String(cityName).replace(/市$/, ''))
    if (type === '0' && !city) return paged([], body)
    const position = { longitude: String(city?.longitude ?? ''), latitude: String(city?.latitude ?? '') }
    return paged(
      dealsAt(type === '0' ? '2' : '1', position).map(
        ({ skuViewId, itemImg, itemTitle, sellPrice, estimatedMoney }, place): TongchengOffer => ({
          itemImg,
          itemTitle,
          commission: estimatedMoney,
          ...(place % 2 ? { miniPrice: sellPrice } : { price: sellPrice }),
          ...(place % 3
            ? { appOriginId: 'gh_tongcheng_sample', xccPath: `pages/offer?id=${skuViewId}` }
            : { linkUrl: `/sample/venue?title=${itemTitle}` }),
        }),
      ),
      body,
    )
  },
  'POST /api/davEvo/delivery': () => ({ url: '/sample/venue?title=特惠快递' }),
})
