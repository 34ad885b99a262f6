import { platformInfoByIndex } from '@/base/platforms'
import { lostOrder, ownOrders, platformNumbers, teamOrders } from '../data/orders'
import { type Fields, fail, family, forUser, paged } from '../family'
import { remember } from '../state'

const claimed = () => remember('claimedOrders', (): typeof ownOrders => [])

/** The times by which orders are sorted, by the value of `sortField`. */
const sortTimes = ['paymentTime', 'paymentTime', 'receiptTime', 'settlementTime', 'expirationTime'] as const

const hasState = (state: number | null | undefined) => (order: (typeof ownOrders)[0]) => {
  if (state === null || state === undefined) return true
  return state === 3 ? order.commissionStatus === 1 : order.status === state && order.commissionStatus !== 1
}

const findOrders = ({
  type,
  allianceTypeCode = '',
  state,
  createOrderTime = '',
  activityType,
  keywords = '',
  sortField = 1,
}: Fields) => {
  const time = sortTimes[sortField] ?? 'paymentTime'
  return (type === 2 ? teamOrders : [...claimed(), ...ownOrders])
    .filter(hasState(state))
    .filter((order) => allianceTypeCode === '' || order.allianceTypeCode === Number(allianceTypeCode))
    .filter((order) => activityType === undefined || order.activityType === activityType)
    .filter((order) => order.paymentTime.startsWith(createOrderTime))
    .filter((order) => order.orderNo.includes(keywords) || order.goodsTitle.includes(keywords))
    .sort((a, b) => (b[time] ?? '').localeCompare(a[time] ?? ''))
}

export default family({
  'POST /api/order/getCategoryList': () =>
    [...new Set([...Object.values(platformNumbers), 20])].map((code) => ({
      code: String(code),
      name: platformInfoByIndex[code]?.name,
    })),

  'POST /api/order/getPage': forUser(({ body }) => {
    const { queryParams = {} } = body
    const list = findOrders(queryParams)
    if (queryParams.type !== 2) return paged(list, body)
    // The team's orders are paged by time, whatever the page number says.
    const { paymentTime } = queryParams
    return paged(paymentTime ? list.filter((order) => order.paymentTime < paymentTime) : list, {
      ...body,
      currentPage: 1,
    })
  }),

  'POST /api/order/getDetail': forUser(
    ({ body: { orderMainId } }) =>
      [...claimed(), ...ownOrders, ...teamOrders].find((order) => order.orderMainId === orderMainId) ??
      fail(1004, '订单不存在'),
  ),

  // This path really ends with a space.
  'POST /api/orderRecoveryRecord/orderRecovery ': forUser(({ body: { orderNo } }) => {
    if (orderNo !== lostOrder.orderNo || claimed().length) return { find: false, exitDb: /^\d+$/.test(orderNo) ? 1 : 2 }
    claimed().push(lostOrder)
    return { find: true }
  }),
})
