import type { GoodsItem, Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { query } from '@/common/service/client'
import type { ListReply } from '@/common/service/lists'
import { type SortTab, tappedSort } from '@/components/tabs/sortTabs'
import type { ChannelList } from '../channel/channels'
import ListCustom from './component/list-custom.vue'

/** A selection of goods that operators have put together. */
export interface PlateConfiguration {
  plateName?: string
  categoryDisplayParam?: PlateCategory[]
  /** The codes of the sort orders that it offers. */
  filterDisplayParam?: { code: number | string }[]
}
export interface PlateCategory {
  code: number | string
  desc?: string
  imageUrl?: string
}
export const getBasicConfigurationInformation = (body: { id: string | undefined }) =>
  query<PlateConfiguration | null>('/api/homePage/getBasicConfigurationInformation', body)

export interface PlateGoodsItem {
  goodsId?: string
  allianceType?: AllianceType
  title?: string
  /** The URL of the picture. */
  goodsUrl?: string
  couponPrice?: Yuan
  couponAfterPrice?: Yuan
  originalPrice?: Yuan
  commission?: Yuan
  /** The additional commission that the user would earn at the next member level. */
  updateCoupon?: Yuan
  salesNum?: number
}
const goodsItemOf = (item: PlateGoodsItem): GoodsItem => ({
  originGoodsId: item.goodsId,
  allianceType: item.allianceType,
  title: item.title,
  image: item.goodsUrl,
  couponAmount: item.couponPrice,
  currentPrice: item.couponAfterPrice,
  originalPrice: item.originalPrice,
  shareEarnings: item.commission,
  upgradeShareEarnings: item.updateCoupon,
  salesVolume: item.salesNum,
})

/** Returns those of the app's sort orders that the plate offers. */
function sortsOf({ filterDisplayParam }: PlateConfiguration): SortTab[] {
  const codes = (filterDisplayParam ?? []).map(({ code }) => Number(code))
  const offered = (code: number) => (codes.includes(code) ? code : undefined)
  const orders: SortTab[] = [
    { name: '综合', value: 0 },
    { name: '价格', down: offered(1), up: offered(2) },
    { name: '销量', value: 3 },
    { name: '佣金', value: 5 },
  ]
  return orders.filter((order) => {
    if ('value' in order) return codes.includes(Number(order.value))
    return order.up !== undefined || order.down !== undefined
  })
}

export function plateChannel(id: string | undefined, plate: PlateConfiguration): ChannelList {
  const tabs = sortsOf(plate)
  return {
    async load(body) {
      const { data } = await query<ListReply<PlateGoodsItem> | null>('/api/homePage/productPreview', body)
      return { data: { ...data, resultList: (data?.resultList ?? []).map(goodsItemOf) } }
    },
    filters: { id, goodsType: null, searchType: tabs[0] ? tappedSort(tabs[0], null) : null },
    sorts: tabs.length ? { filter: 'searchType', tabs } : undefined,
    priceLimits: tabs.some(({ name }) => name === '价格') ? { lowest: 'minPrice', highest: 'maxPrice' } : undefined,
    rows: ListCustom,
  }
}
