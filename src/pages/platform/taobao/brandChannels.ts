import { tabsOf } from '@/common/paging'
import { query } from '@/common/service/client'
import type { BrandGoods, TaobaoBrand } from '@/common/service/goodsLists'
import type { ListReply } from '@/common/service/lists'
import type { ChannelGoods, ChannelList } from '../channel/channels'
import { brandGoods } from './brands'
import ListPphh from './component/list-pphh.vue'
import ListPphhGoods from './component/list-pphh-goods.vue'

/** A list of brands, each with some of its goods. */
export const brands: ChannelGoods = {
  async load(body) {
    const { data } = await query<ListReply<TaobaoBrand> | null>('/api/roz/taoBao/queryBrandGoods', body)
    // A response without a `requestId` must not end the list.
    return { data: { ...data, requestId: data?.requestId ?? 0 } }
  },
  byRequestId: true,
  categories: tabsOf(
    [0, '全部'],
    [1, '母婴童品'],
    [2, '美味零食'],
    [3, '居家日用'],
    [4, '美妆洗护'],
    [5, '品质男装'],
    [6, '舒适内衣'],
    [7, '男女鞋靴'],
    [8, '数码家电'],
  ),
  categoryFilter: 'channelId',
  rows: ListPphh,
}

/** All goods of one brand. The other fields of the response describe the brand. */
export const goodsOfBrand = (brandGoodsId: string | undefined): ChannelList => ({
  async load(body) {
    const { data } = await query<ListReply<BrandGoods> | null>('/api/roz/taoBao/queryBrandGoodsZoneList', body)
    return { data: { ...data, resultList: (data?.resultList ?? []).map(brandGoods) } }
  },
  byRequestId: true,
  filters: { brandGoodsId },
  rows: ListPphhGoods,
})
