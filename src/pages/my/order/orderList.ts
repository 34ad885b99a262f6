import { computed } from 'vue'
import { useBlock } from '@/common/blocks'
import { type ListTab, type PageAnswer, pageOf, type TabKey, usePagination } from '@/common/paging'
import type { ListRequest } from '@/common/service/lists'
import { getCategoryList } from '@/common/service/orders'
import { getOrderPage, type OrderInfo, type OrderTime } from './orderRequests'

/** 1 the user's own orders, 2 the team's, 3 the own ones while `orderFlag` is on. */
export type OrderType = 1 | 2 | 3

/** What the order list is filtered by. */
export interface OrderFilters {
  type: OrderType
  /** The platform's code; empty: all. */
  allianceTypeCode: TabKey
  /** Empty: all. */
  state: TabKey
  /** "2026-03"; empty: any. */
  createOrderTime: string
  sortField?: number
  activityType?: number
}

export const orderStateTabs = [
  { key: '', name: '全部订单' },
  { key: 1, name: '已付款' },
  { key: 0, name: '已收货' },
  { key: 3, name: '已结算' },
  { key: 2, name: '已失效' },
] as const satisfies ListTab[]

const expirationTime = 4
export const orderSortFields = [
  { key: 1, name: '付款时间' },
  { key: 2, name: '更新时间' },
  { key: 3, name: '结算时间' },
  { key: expirationTime, name: '失效时间' },
]
export const orderActivityTypes = [
  { key: 0, name: '普通订单' },
  { key: 1, name: '超级补贴' },
  { key: 2, name: '新人0元购' },
]

/** The filters as the gateway wants them. It sorts only lists of all states; those by the time of expiry are the invalid orders. */
export function orderQuery({ state, sortField, ...others }: OrderFilters) {
  if (state !== '') return { ...others, state }
  return { ...others, state: sortField === expirationTime ? 2 : null, sortField }
}

/** The orders that `filters` describe, for `scroll-list.vue`. After a change of them: `list.refresh()`. */
export function useOrderList<Filters extends { type: OrderType }>(filters: Filters, queryOf: (filters: Filters) => object = (all) => all) {
  type Body = ListRequest & { queryParams: Filters }
  /** The team's orders go on after the last one that came. Without a time on any of them there is nowhere to go on from. */
  const cursor = (page: number | undefined): OrderTime | undefined =>
    page === 1 ? '' : list.state.currentList.filter(({ paymentTime }) => paymentTime).at(-1)?.paymentTime
  const list = usePagination<OrderInfo, Body>(
    async ({ queryParams, ...page }): Promise<PageAnswer<OrderInfo>> => {
      const isTeam = queryParams.type === 2
      const paymentTime = isTeam ? cursor(page.currentPage) : undefined
      if (isTeam && paymentTime === undefined) return { list: [] }
      const answer = pageOf(await getOrderPage({ ...page, queryParams: { ...queryOf(queryParams), paymentTime } }))
      // The team's total counts only the orders that were still to come.
      return paymentTime ? { ...answer, total: Number(answer.total) + list.state.data.length } : answer
    },
    { autoLoad: true, endsOn: 'shortPage', params: { queryParams: filters } },
  )
  return list
}

/** The platforms that there are orders of, as tabs; `current` is the one with this code. `load` asks for them until they are there. */
export function useOrderPlatforms(code: () => TabKey) {
  const { data, load } = useBlock(async () => {
    const { data } = await getCategoryList()
    return { data: [{ key: '', name: '全部' }, ...(data ?? []).map(({ code, name }) => ({ key: code, name }))] }
  })
  const platforms = computed<ListTab[]>(() => data.value ?? [])
  // Pages are opened with the number of a platform whose tab may have it as text.
  const current = computed(() => platforms.value.find(({ key }) => String(key) === String(code()))?.key ?? code())
  return { platforms, current, load }
}
