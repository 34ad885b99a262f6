import type { GoodsItem } from '@/base/goodsItem'
import type { ApiResponse } from '@/common/service/client'
import { getSearchTopMore, getTianMaoHotSearchRecordsMore } from '@/common/service/goodsLists'
import type { PagePath } from '@/router'
import type { ChannelList } from '../channel/channels'

/** Best-selling goods. One page shows all of them, another one searches them. */
export interface HotGoods {
  region: number
  /** Returns all goods if the keyword is empty. */
  find: (body: { keyword: string }) => Promise<ApiResponse<GoodsItem[] | null>>
  searchPage: PagePath
  /** The storage key of the search history. */
  historyKey: string
}

export const hotPicks: HotGoods = {
  region: 29,
  find: getSearchTopMore,
  searchPage: '/pages/platform/rxjh-search',
  historyKey: 'search_rxjh_tags',
}

export const supermarketHits: HotGoods = {
  region: 30,
  find: getTianMaoHotSearchRecordsMore,
  searchPage: '/pages/platform/tb-mcbk-search',
  historyKey: 'search_mcbk_tags',
}

export const hotGoodsFor = ({ find }: HotGoods, keyword: string): ChannelList => ({
  async load({ queryParams }) {
    const { data } = await find(queryParams as { keyword: string })
    return { data: { resultList: data ?? [], requestId: -1 } }
  },
  byRequestId: true,
  filters: { keyword },
  paging: { quietUpTo: 4 },
})
