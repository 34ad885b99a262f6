import type { DiamondIcon, FilmItem } from '@/pages/life/lifeBlocks'
import type { FliggyGoodsItem } from '@/pages/life/lifeDeals'
import type { PagePath } from '@/router/pageTable'
import { searchGoods } from '../data/goods'
import { elmStores, meituanDeals } from '../data/lifeDeals'
import { promote } from '../data/links'
import { iconPicture, portraitPicture } from '../data/pictures'
import { ago, ahead } from '../data/time'
import { family, paged } from '../family'

type Route = PagePath | `${PagePath}?${string}`
const icon = (
  name: string,
  motif: string,
  text: string,
  route: Route,
  more: Partial<DiamondIcon> = {},
): Omit<DiamondIcon, 'id'> => ({
  type: 0,
  data: { route },
  name,
  text,
  imageUrl: iconPicture(motif),
  ...more,
})
const badge = (badgeText: string) => ({ badgeType: 1, badgeText })
const icons = [
  icon('美团外卖', 'takeout-box', '天天领红包', '/pages/life/mt-takeout', badge('66元')),
  icon('淘宝闪购', 'bubble-tea', '大额券', '/pages/life/elm'),
  icon('霸王餐', 'steaming-bowl', '吃饭返现', '/pages/life/dine-and-dash/index', badge('免单')),
  icon('京东外卖', 'bento-box', '百亿补贴', '/pages/life/transfer?source=jdwm'),
  icon('美团酒店', 'hotel', '低至1折', '/pages/life/mt-hotel'),
  icon('飞猪旅行', 'airplane', '机票酒店', '/pages/life/fz'),
  icon('优惠出行', 'taxi', '打车立减', '/pages/life/travel', badge('券')),
  icon('特惠快递', 'package', '4折起', '/pages/life/express-delivery'),
  icon('旅游出行', 'beach-with-umbrella', '周末去哪玩', '/pages/life/lycx'),
  icon('同程旅行', 'high-speed-train', '火车票', '/pages/life/tc'),
  icon('抖音团购', 'musical-note', '爆品秒杀', '/pages/life/transfer?source=dyms'),
  icon('唯品会', 'handbag', '大牌特卖', '/pages/platform/wljh'),
  {
    ...icon('更多服务', 'wrapped-gift', '都在这里', '/pages/life/travel'),
    popWinEnable: 1,
    popWinTitle: '更多服务',
    popWinList: [
      { type: 0, data: { route: '/pages/life/mt-hotel' }, name: '酒店', imageUrl: iconPicture('hotel') },
      { type: 0, data: { route: '/pages/life/travel' }, name: '打车', imageUrl: iconPicture('taxi') },
    ],
  },
].map((each, place): DiamondIcon => ({ ...each, id: 700 + place }))

/** The number is how many days ago the film was released. If it is negative, the film is still to come. */
const films = (
  [
    ['星海归途', 'rocket', 12],
    ['巷子里的猫', 'cat-face', 8],
    ['长安侠影', 'crossed-swords', 5],
    ['奶奶的菜园', 'ear-of-corn', 3],
    ['机器人小满', 'robot', 1],
    ['深海来信', 'whale', 20],
    ['山那边的灯', 'light-bulb', -3],
    ['恐龙放假了', 'sauropod', -7],
    ['雨夜侦探', 'detective', -12],
    ['月亮邮局', 'crescent-moon', -20],
  ] as const
).map(
  ([movieName, motif, days], place): FilmItem => ({
    id: place + 1,
    movieName,
    posterUrl: portraitPicture(motif, movieName, 1440),
    publishDate: days > 0 ? ago({ days }) : ahead({ days: -days }),
  }),
)

/** The icons of the goods in each of Fliggy's lists: hotels, tickets and buffets. */
const fliggyLists: Record<string, RegExp> = {
  1: /hotel|house|springs|camping/,
  2: /ticket|ferris|panda|castle/,
  3: /sushi|lobster|pot-of|cake/,
}

export default family({
  'GET /api/localLife/getDiamondIcons': () => icons,
  'POST /api/search/searchMovie': ({ body }) => {
    const isUpcoming = Number(body.queryParams?.goodsType) === 1
    return paged(
      films.filter(({ publishDate }) => String(publishDate) > ago({}) === isUpcoming),
      body,
    )
  },
  'POST /api/davEvo/ticketEntrance': () => ({ url: '/sample/venue?title=电影票' }),

  'POST /api/localLifeMeiTuan/getPageSearch': ({ body }) => paged(meituanDeals(body.queryParams ?? {}), body),
  'POST /api/localLifeMeiTuan/convertLink': ({ body, user }) =>
    promote('MEITUAN', `/sample/shop/MEITUAN/${body.param}`, user.inviteCode),
  'POST /api/localLifeElm/getPageSearch': ({ body }) => paged(elmStores(body.queryParams ?? {}), body),
  'POST /api/localLifeFlyingPig/getPageSearch': ({ body }) => {
    const motifs = fliggyLists[body.queryParams?.materialId ?? 1]
    const goods = searchGoods({ platform: 'FEIZHU', filter: ({ image }) => motifs?.test(image) })
    return paged(
      goods.map(
        ({
          originGoodsId,
          image,
          title,
          recommendReason,
          cashbackAmount,
          currentPrice,
          originalPrice,
          storeName,
        }): FliggyGoodsItem => ({
          originGoodsId,
          itemImg: image,
          itemTitle: title,
          subTitle: recommendReason || '随时可退 过期自动退',
          estimatedMoney: cashbackAmount,
          sellPrice: currentPrice,
          originPrice: originalPrice > currentPrice ? originalPrice : 0,
          shopName: storeName,
        }),
      ),
      body,
    )
  },
})
