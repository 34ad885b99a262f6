import type { AllianceType } from '@/base/platforms'
import type { HomeIconCategory, HomeIconItem } from '@/pages/home/homeRequests'
import type { PagePath } from '@/router/pageTable'
import { activities } from '../data/activities'
import { regions } from '../data/banners'
import { searchGoods } from '../data/goods'
import { bannerPicture, iconPicture } from '../data/pictures'
import { taobaoRecord } from '../data/taobaoRecords'
import { family, forUser, paged } from '../family'

const page = (route: PagePath) => ({ type: 0, data: { route } })
/** The pages to which settings refer by number. */
const nativePages: Record<number, PagePath> = {
  1: '/pages/platform/cjbt',
  2: '/pages/platform/tb-by',
  3: '/pages/platform/tb-fqb',
}
const picture = (name: string, icon: string, height: number, route: PagePath) => ({
  ...page(route),
  name,
  imageUrl: bannerPicture(icon, name, height),
})

let lastIcon = 0
const channel = (name: string, icon: string, route: PagePath, badgeText?: string): HomeIconItem => ({
  ...page(route),
  id: ++lastIcon,
  name,
  imageUrl: iconPicture(icon),
  ...(badgeText && { badgeType: 1, badgeText }),
})
const icons: HomeIconCategory[] = [
  {
    categoryType: 1,
    categoryTypeName: '购物返利',
    pageSizes: [10],
    items: [
      channel('淘宝天猫', 'shopping-bags', '/pages/platform/tb', '返利'),
      channel('京东', 'dog-face', '/pages/platform/jd'),
      channel('拼多多', 'red-heart', '/pages/platform/pdd', '补贴'),
      channel('抖音', 'musical-note', '/pages/platform/dy'),
      channel('唯品会', 'handbag', '/pages/platform/wljh'),
      channel('快手', 'video-camera', '/pages/platform/ks'),
      channel('苏宁易购', 'television', '/pages/platform/sn'),
      channel('闲鱼', 'fish', '/pages/platform/xy'),
      channel('9.9包邮', 'package', '/pages/platform/tb-by', '低至1元'),
      channel('热销榜', 'trophy', '/pages/ranking/index'),
      {
        id: 98,
        name: '更多优惠',
        imageUrl: iconPicture('wrapped-gift'),
        popWinEnable: 1,
        popWinTitle: '更多优惠',
        popWinBackground: '/static/images/home/bb_bg.png',
        popWinList: [
          channel('唯品会', 'handbag', '/pages/platform/wljh'),
          channel('聚划算', 'alarm-clock', '/pages/platform/tb-jhs'),
          channel('淘宝分类', 'card-index-dividers', '/pages/home/category'),
          channel('天猫国际', 'airplane', '/pages/platform/tb-tmgj'),
          channel('签到红包', 'red-envelope', '/pages/platform/tb-qdhb'),
          channel('品牌好货', 'crown', '/pages/platform/tb-pphh'),
          channel('限时抢购', 'fire', '/pages/platform/tb-xsqg'),
        ],
      },
      channel('天猫超市', 'shopping-cart', '/pages/platform/tb-tmcs'),
      channel('百亿补贴', 'money-bag', '/pages/platform/tb-bybt'),
      { id: 99, name: '编辑', imageUrl: iconPicture('gear'), add: true },
    ],
  },
  {
    categoryType: 2,
    categoryTypeName: '本地生活',
    items: [
      channel('美团外卖', 'takeout-box', '/pages/life/mt-takeout', '红包'),
      channel('淘宝闪购', 'bubble-tea', '/pages/life/elm'),
      channel('霸王餐', 'bento-box', '/pages/life/dine-and-dash/index'),
      channel('酒店', 'hotel', '/pages/life/mt-hotel'),
      channel('特惠快递', 'package', '/pages/life/express-delivery'),
    ],
  },
]

const names = ['晓晓', 'Tom', '小栗子', '阿舟', '𠮷田', '😀开心']
const headlines = names.map((nickName, place) => ({
  nickName,
  time: `${place * 3 + 1}分钟前`,
  commission: `返利到账${(3.2 + place * 2.7).toFixed(2)}元`,
}))

const best = (platform: AllianceType) =>
  searchGoods({ platform, filter: ({ couponAmount, selfPurchaseOnly }) => couponAmount && !selfPurchaseOnly })

const feed =
  (platform: AllianceType) =>
  ({ body }: { body: object }) =>
    paged(searchGoods({ platform, filter: ({ selfPurchaseOnly }) => !selfPurchaseOnly }), body)

export default family({
  'POST /api/homePage/getHomeUpperSection': () => ({
    topBanners: regions[0],
    capsuleBanners: [picture('会员日 全场返利翻倍', 'confetti-ball', 266, '/pages/my/vip/index')],
    focusLeft: [
      picture('疯抢榜', 'fire', 1180, '/pages/platform/tb-fqb'),
      picture('品牌好货', 'crown', 1180, '/pages/platform/tb-pphh'),
    ],
    focusRightTop: [picture('限时抢购', 'alarm-clock', 590, '/pages/platform/tb-xsqg')],
    focusRightBottom: [picture('邀请有礼', 'wrapped-gift', 590, '/pages/my/invite/index')],
    tofuBlocks: [
      picture('聚划算', 'alarm-clock', 620, '/pages/platform/tb-jhs'),
      picture('天猫国际', 'airplane', 620, '/pages/platform/tb-tmgj'),
      picture('签到红包', 'red-envelope', 620, '/pages/platform/tb-qdhb'),
      picture('阿里健康', 'sparkling-heart', 620, '/pages/platform/tb-aljk'),
    ],
  }),
  'POST /api/homePage/getHotSellingGoods': () => best('TAOBAO').slice(0, 9),
  'POST /api/mktPukBanner/queryHeadlines': () => headlines,
  'POST /api/homePage/getRozModuleByDBV2': () => icons,
  'GET /api/roz/wph/queryLandingPage': forUser(() => ({ url: '/sample/venue?title=唯品会' })),

  'POST /api/homePage/getTaoBaoGuessYouLike': forUser(({ body }) =>
    paged(best('TAOBAO').toReversed().slice(0, 30).map(taobaoRecord), body),
  ),
  'POST /api/homePage/getTaoBaoRecommendGoods': feed('TAOBAO'),
  'POST /api/homePage/getJdGuessYouLike': forUser(({ body }) => paged(best('JD').slice(0, 20), body)),
  'POST /api/homePage/getJDBrandGood': feed('JD'),
  'POST /api/homePage/getPddHOTGood': feed('PDD'),
  'POST /api/homePage/getPddGreatValueRecommendation': feed('DOUYIN'),
  'POST /api/homePage/getVipMajorSuit': feed('VIP'),

  'POST /api/mktPukBanner/batchQueryNativeFunctionData': ({ body }) =>
    (body.ids ?? []).flatMap((id: number) => (nativePages[id] ? page(nativePages[id]) : [])),
  'POST /api/mktPukBanner/batchQueryOfficialActivityData': ({ body }) => [
    activities.find(({ id }) => id === body.ids?.[0]) ?? activities[0],
  ],
  'POST /api/mktPukBanner/batchQueryCustomPageData': ({ body }) => [{ pageId: body.ids?.[0] }],
  'POST /api/mktPukBanner/batchQueryMarketingActivityData': ({ body }) => [{ data: body.items?.[0] }],
  'POST /api/mktPukBanner/batchQueryExternalLinkData': () => [
    { data: { link_type: 0, url: '/html/static-page/pages/rebate.html' } },
  ],
  'POST /api/mktPukBanner/batchQueryGoodsCategoryData': ({ body }) => [{ id: body.ids?.[0] }],
})
