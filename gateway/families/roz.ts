import type { AllianceType } from '@/base/platforms'
import { paths } from '@/common/service/paths'
import { chance } from '../data/chance'
import { categories, findGoods, searchGoods } from '../data/goods'
import { findGoodsByQuery, taobao } from '../data/lists'
import { bannerPicture, iconPicture } from '../data/pictures'
import { products } from '../data/products'
import { type Fields, family, type Handler, paged, post } from '../family'
import { remember } from '../state'

const list =
  (platform: AllianceType | AllianceType[]): Handler =>
  ({ body }) =>
    paged(findGoodsByQuery(platform, body), body)

/** The Taobao categories. Their subcategories are the first words of their products' names. */
const classification = () =>
  categories.map((cName, place) => ({
    cid: place + 1,
    cName,
    subcategories: products
      .filter(({ category }) => category === cName)
      .map(({ name, icon }, n) => ({
        subCid: (place + 1) * 100 + n,
        subCname: name.split(' ')[0],
        scPic: iconPicture(icon),
      })),
  }))

const pddActivity = (title: string) => {
  const url = `/sample/venue?title=${encodeURIComponent(title)}`
  return { url, shortUrl: url, mobileUrl: url, schemaUrl: `pinduoduo://venue?title=${encodeURIComponent(title)}` }
}

/** Douyin's recommendations are in Douyin's own format. */
const rawDouyin = ({
  originGoodsId,
  title,
  image,
  currentPrice,
  originalPrice,
  storeName,
  salesVolume,
  cashbackAmount,
}: Fields) => ({
  product_open_id: originGoodsId,
  product_title: title,
  item_pic: image,
  end_price: currentPrice,
  price: originalPrice,
  shop_name: storeName,
  sales: salesVolume,
  dymoney: cashbackAmount,
})

const shortLinks = () => remember('shortLinks', () => new Map<string, string>())

export default family({
  'GET /api/roz/taoBao/queryClassification': classification,
  'POST /api/roz/taoBao/querySearchGoodsWaterfall': list(taobao),
  'POST /api/roz/taoBao/queryGoodsWaterfall': ({ body }) => {
    const category = Number(body.queryParams?.goodsType)
    // A subcategory returns the whole category, which is long enough to scroll.
    const cid = category > 99 ? Math.floor(category / 100) : category
    return paged(findGoodsByQuery(taobao, { queryParams: { cid, ...body.queryParams } }), body)
  },
  'POST /api/roz/taoBao/queryFlashSaleGoods': ({ body }) => {
    const { next } = chance(`flash${body.flashSaleTime}`)
    return searchGoods({ platform: taobao, filter: ({ couponAmount }) => couponAmount && next() < 0.4 }).slice(0, 20)
  },

  'POST /api/roz/jd/querySearchGoodsWaterfall': list('JD'),
  'POST /api/roz/jd/queryMenuGoodsList': list('JD'),

  'POST /api/roz/pdd/querySearchPddWaterfallGoods': list('PDD'),
  'POST /api/roz/pdd/queryMenuGoodsList': list('PDD'),
  'POST /api/roz/pdd/queryChannel44ResourceList': () => pddActivity('佣金翻倍'),
  'POST /api/roz/pdd/queryActivityLink': () => pddActivity('多多活动'),
  'POST /api/roz/pdd/queryMasterStationLink': () => pddActivity('多多主站'),
  [post(paths.fetchPddChannelActivityLink)]: ({ body }) =>
    pddActivity(findGoods(body.goodsSign)?.title ?? body.keyword ?? '多多频道'),

  'POST /api/roz/douYin/querySearchDouYinSelectedGoods': list('DOUYIN'),
  [post(paths.fetchDouYinActivityPanels)]: ({ body }) =>
    (body.activityId ? ['每日鲜果', '休闲零食', '居家日用'] : ['大牌好价', '限时秒杀', '源头好物']).map(
      (title, place) => ({
        title,
        description: '低价直达，天天更新',
        originId: `72081547164786${place}`,
        coverImage: bannerPicture(['red-apple', 'cookie', 'soap'][place]!, title),
      }),
    ),
  [post(paths.fetchDouYinSameStyle)]: ({ body }) => {
    const text = String(body.productId ?? body.content)
    // If the text mentions nothing that is for sale, there are no similar goods.
    const { category } = findGoods(text) ?? products.find(({ name }) => text.includes(name.split(' ')[0]!)) ?? {}
    return category ? searchGoods({ platform: 'DOUYIN', category }).slice(0, 10).map(rawDouyin) : []
  },

  'POST /api/roz/wph/querySearchGoodsWaterfall': list('VIP'),
  'POST /api/roz/kuaishou/querySearchKuaiShouWaterfallGoods': list('KUAISHOU'),
  'POST /api/roz/suNing/querySuNingSearchGoodsWaterfall': list('SUNING'),

  // The site builder's own response is inside `data`.
  'POST /api/roz/tbk/getDomain': () => ({ data: { domain: 'site.example.com' } }),
  'POST /api/roz/tbk/genShortUrl': ({ body }) => {
    const code = chance(String(body.url)).digits(8)
    shortLinks().set(code, body.url)
    return `/sample/s/${code}`
  },
  'POST /api/personalMall/getUserRandomCode': ({ user }) => ({ randomCode: chance(user.userId).digits(10) }),
})
