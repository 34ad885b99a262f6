import { platformInfoByIndex } from '@/base/platforms'
import { account, isIn } from '../data/account'
import { earned, ownOrders, teamOrders } from '../data/orders'
import { pointsOf } from '../data/trend'
import { family, forUser } from '../family'

type Orders = typeof ownOrders

/** Returns the valid orders of the user (0) or of the team (1). */
const valid = (type: unknown): Orders => (Number(type) ? teamOrders : ownOrders).filter(({ status }) => status !== 2)
const paidIn = (period: number, orders: Orders) => orders.filter(({ paymentTime }) => isIn(period, paymentTime))
const figures = (orders: Orders) => ({
  orderTotal: orders.length,
  payTotal: earned(orders),
  settlementAmount: earned(orders.filter(({ status }) => status === 0)),
})

export default family({
  'GET /api/report/getProfitReportSummary': forUser(account),
  'POST /api/report/getProfitReportDetails': forUser(({ body: { dateType, type } }) => {
    const paid = paidIn(dateType, valid(type))
    const channels = [...new Set(paid.map(({ allianceTypeCode }) => allianceTypeCode))].sort((a, b) => a - b)
    return {
      totalSettlementAmount: earned(valid(type).filter(({ settlementTime }) => isIn(dateType, settlementTime))),
      ...figures(paid),
      estimatedProfitDetails: channels.map((code) => ({
        channel: platformInfoByIndex[code]?.name,
        ...figures(paid.filter(({ allianceTypeCode }) => allianceTypeCode === code)),
      })),
    }
  }),
  'POST /api/report/getProfitReportChannelDetails': forUser(({ body: { type, code } }) => {
    const orders = valid(type).filter(({ allianceTypeCode }) => allianceTypeCode === code)
    return code === undefined
      ? []
      : [0, 1, 2, 3].map((dateType) => ({
          dateType,
          data: { orderPlatformType: code, ...figures(paidIn(dateType, orders)) },
        }))
  }),
  'POST /api/report/getHistoryProfitReport': forUser(({ body }) => {
    const paid = valid(body.type).filter(
      ({ paymentTime }) => paymentTime >= body.startTime && paymentTime < body.endTime,
    )
    const trendList = pointsOf(body).map(({ statDate, isIn }) => ({
      statDate,
      ...figures(paid.filter(({ paymentTime }) => isIn(paymentTime))),
    }))
    return { ...figures(paid), trendList }
  }),
})
