import { computed } from 'vue'
import { useBlock } from '@/common/blocks'
import { type ListTab, type PageReply, pageOf, type TabKey, tabsOf, usePagination } from '@/common/paging'
import type { ListRequest } from '@/common/service/lists'
import { getCategoryList } from '@/common/service/orders'
import {
  activityTypes,
  getOrderPage,
  type OrderInfo,
  type OrderTime,
  type OrderType,
  orderStatuses,
  orderTypes,
} from './orderRequests'

export interface OrderFilters {
  type: OrderType
  /** The platform's code. Empty for all platforms. */
  allianceTypeCode: TabKey
  /** Empty for all states. */
  state: TabKey
  /** The month of the orders: "2026-03". Empty for all months. */
  createOrderTime: string
  sortField?: number
  activityType?: number
}

const settledState = 3
export const orderStateTabs = tabsOf<TabKey>(
  ['', '全部订单'],
  [orderStatuses.paid, '已付款'],
  [orderStatuses.received, '已收货'],
  [settledState, '已结算'],
  [orderStatuses.invalid, '已失效'],
)

export const sortFields = { paymentTime: 1, updateTime: 2, settlementTime: 3, expirationTime: 4 } as const
export const orderSortFields = tabsOf(
  [sortFields.paymentTime, '付款时间'],
  [sortFields.updateTime, '更新时间'],
  [sortFields.settlementTime, '结算时间'],
  [sortFields.expirationTime, '失效时间'],
)
export const orderActivityTypes = tabsOf(
  [activityTypes.ordinary, '普通订单'],
  [activityTypes.superSubsidy, '超级补贴'],
  [activityTypes.freeForNewUsers, '新人0元购'],
)

/**
 * Converts the filters to the gateway's query. The gateway only sorts lists of all states. When sorting by expiry, only
 * invalid orders are requested.
 */
export function orderQuery({ state, sortField, ...others }: OrderFilters) {
  if (state !== '') return { ...others, state }
  return { ...others, state: sortField === sortFields.expirationTime ? orderStatuses.invalid : null, sortField }
}

/** Loads the orders that match `filters`, for `scroll-list.vue`. Call `list.refresh()` after changing the filters. */
export function useOrderList<Filters extends { type: OrderType }>(
  filters: Filters,
  queryOf: (filters: Filters) => object = (all) => all,
) {
  type Body = ListRequest & { queryParams: Filters }
  /**
   * The team's orders are paged by payment time: a page continues after the last order of the previous one. Undefined
   * if no order there has a payment time, because then the list can't be continued.
   */
  const cursor = (page: number | undefined): OrderTime | undefined =>
    page === 1 ? '' : list.state.currentList.filter(({ paymentTime }) => paymentTime).at(-1)?.paymentTime
  const list = usePagination<OrderInfo, Body>(
    async ({ queryParams, ...page }): Promise<PageReply<OrderInfo>> => {
      const isTeam = queryParams.type === orderTypes.team
      const paymentTime = isTeam ? cursor(page.currentPage) : undefined
      if (isTeam && paymentTime === undefined) return { list: [] }
      const reply = pageOf(await getOrderPage({ ...page, queryParams: { ...queryOf(queryParams), paymentTime } }))
      // For the team's orders, the gateway's total only counts those after `paymentTime`.
      return paymentTime ? { ...reply, total: Number(reply.total) + list.state.data.length } : reply
    },
    { autoLoad: true, endsOn: 'shortPage', params: { queryParams: filters } },
  )
  return list
}

/**
 * The platforms for the tabs above an order list. `current` is the key of the tab with the given code. `load` requests
 * the platforms unless they have already loaded.
 */
export function useOrderPlatforms(code: () => TabKey) {
  const { data, load } = useBlock(async () => {
    const { data } = await getCategoryList()
    return { data: [{ key: '', name: '全部' }, ...(data ?? []).map(({ code, name }) => ({ key: code, name }))] }
  })
  const platforms = computed<ListTab[]>(() => data.value ?? [])
  // Pages are opened with the platform's code as a number, but its tab may have the same code as a string.
  const current = computed(() => platforms.value.find(({ key }) => String(key) === String(code()))?.key ?? code())
  return { platforms, current, load }
}
