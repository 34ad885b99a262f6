import type { CommissionRankItem } from '@/pages/platform/douyin/rankedGoods'
import { chance } from '../data/chance'
import { searchGoods } from '../data/goods'
import { liveCategories, liveRooms } from '../data/liveRooms'
import { fail, family, forUser, paged } from '../family'

/** The shop's categories from which each category of the ranking takes its goods. */
const ranked = [/食品|生鲜/, /服饰|鞋靴/, /美妆|个护/, /居家|家用|母婴/]

export default family({
  'POST /api/roz/douYin/queryDouYinCategoryList': () => liveCategories,
  'POST /api/roz/douYin/queryLiveStreamingList': ({ body }) => {
    const { categoryId, roomName = '' } = body.queryParams ?? {}
    const found = liveRooms.filter(
      (room) => room.categoryId === String(categoryId) && room.author_name.includes(roomName.trim()),
    )
    return paged(found, body)
  },
  'POST /api/roz/douYin/queryDouYinDetails': ({ body }) =>
    liveRooms.find(({ author_name }) => author_name === body.author_name) ??
    fail(1001, '直播间不存在', '没有找到这个直播间'),

  'GET /api/goods/hdk/find/rankList': forUser(({ query }) => {
    const { timeEnum, categoryEnum, keyword } = query
    const { in100 } = chance(`commission${timeEnum}`)
    const goods = searchGoods({
      platform: 'DOUYIN',
      keyword,
      sort: 'rate',
      filter: ({ category }) => ranked[Number(categoryEnum) - 1]?.test(category) && in100(80),
    })
    const { resultList, total } = paged(goods, query)
    const records = resultList.map(
      (item): CommissionRankItem => ({
        productOpenId: item.productOpenId,
        productTitle: item.title,
        itemPic: item.image,
        shopName: item.storeName,
        dymoney: item.cashbackAmount,
        originMoney: item.subsidyAmount || undefined,
        endPrice: item.currentPrice,
        price: item.originalPrice,
      }),
    )
    return { records, total }
  }),
})
