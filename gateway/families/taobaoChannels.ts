import { brandsOf, brandWithGoods } from '../data/brands'
import { chance } from '../data/chance'
import { type GoodsSearchOptions, type SampleGoods, searchGoods } from '../data/goods'
import { findGoodsByQuery, taobao } from '../data/lists'
import { taobaoRecord } from '../data/taobaoRecords'
import { ago, ahead } from '../data/time'
import { family, forUser, type Handler, paged } from '../family'

/** Returns the goods of an activity. Each choice of tabs has different goods. */
const channel =
  (more: (item: SampleGoods) => object = () => ({}), sorts: Record<number, GoodsSearchOptions['sort']> = {}): Handler =>
  ({ body, path }) => {
    const { searchName, searchType, priceType: _order, ...choice } = body.queryParams
    const { in100 } = chance(path + JSON.stringify(choice))
    const goods = searchGoods({
      platform: taobao,
      keyword: searchName,
      filter: () => in100(45),
      sort: sorts[searchType],
    })
    return paged(
      goods.map((item) => ({ ...item, ...more(item) })),
      body,
    )
  }

export default family({
  'POST /api/roz/taoBao/queryFlashSaleFusionGoods': () => ({
    flashSaleGoodsRespDTOList: searchGoods({ platform: taobao, filter: ({ couponAmount }) => couponAmount > 20 }).slice(
      0,
      6,
    ),
    flashSaleGoodsTimeRespDTOList: [
      { ddqTime: ago({ hours: 1 }), status: 1 },
      { ddqTime: ahead({ hours: 2 }), status: 2 },
      { ddqTime: ahead({ hours: 5 }), status: 2 },
    ],
  }),
  'POST /api/roz/taoBao/queryJuHuaSuan': channel(),
  'POST /api/roz/taoBao/queryTmallGlobalGoods': channel(),
  'POST /api/roz/taoBao/queryTmallSupermarketGoods': channel(({ salesVolume }) => ({
    salesTwoHoursVolume: `近2小时热卖${Math.ceil(salesVolume / 50)}件`,
  })),
  'POST /api/roz/taoBao/querySuperUSelection': channel(),
  'POST /api/roz/taoBao/queryHundredBillionSubsidyGoods': channel(({ currentPrice }) => ({ realPrice: currentPrice })),
  'POST /api/roz/taoBao/queryNineNinetyGoodsNew': channel(),
  'POST /api/roz/taoBao/queryLargeCouponGoods': channel(({ salesVolume }) => ({
    alreadyPanic: `已抢${salesVolume}件`,
  })),
  'POST /api/roz/taoBao/queryAliHealthGoods': channel(),
  'POST /api/roz/taoBao/queryRemoteFreeShippingGoods': channel(({ currentPrice }) => ({ realPrice: currentPrice }), {
    2: 'price-down',
    3: 'price',
    4: 'sales-down',
    5: 'sales',
  }),
  'POST /api/roz/taoBao/queryBrandInfo': ({ body }) => paged(brandsOf(body.queryParams.channelId), body),
  'POST /api/roz/taoBao/queryBrandGoods': ({ body }) => paged(brandsOf(body.queryParams.channelId), body),
  'POST /api/roz/taoBao/queryBrandGoodsZoneList': ({ body }) => {
    const { brand, goods } = brandWithGoods(body.queryParams.brandGoodsId)
    return { ...brand, ...paged(goods, body) }
  },
  'POST /api/expandZone/goodsList': forUser(({ body }) => {
    const { keyword, sort, minPrice: priceLowerLimit, maxPrice: priceUpperLimit } = body
    const searchType = { price_desc: 1, price_asc: 2 }[String(sort)]
    const goods = findGoodsByQuery(taobao, { queryParams: { keyword, searchType, priceLowerLimit, priceUpperLimit } })
    return paged(goods.filter(({ isExpandZone }) => isExpandZone).map(taobaoRecord), body)
  }),
  'POST /api/homePage/getSubsidyActivity': forUser(() => 3),
})
