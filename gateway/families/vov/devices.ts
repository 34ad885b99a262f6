import dayjs from 'dayjs'
import { devices } from '../../data/cloudBilling'
import { openPayOrder } from '../../data/payOrders'
import { fail, family, forUser } from '../../family'
import type { SampleState } from '../../state'

/** The first package is free. The one for three months costs less than its card says. */
const firstPackages = [
  {
    id: 1,
    packageType: 1,
    packageName: '3天体验',
    monthCount: 0,
    days: 3,
    actualPrice: 0,
    originalPrice: 9.9,
    price: 0,
  },
  { id: 2, packageType: 2, packageName: '', monthCount: 1, days: 30, actualPrice: 58, originalPrice: 88, price: 58 },
  { id: 3, packageType: 3, packageName: '', monthCount: 3, days: 90, actualPrice: 158, originalPrice: 264, price: 148 },
  {
    id: 4,
    packageType: 4,
    packageName: '年卡',
    monthCount: 12,
    days: 365,
    actualPrice: 498,
    originalPrice: 1056,
    price: 498,
  },
].map((each, sortOrder) => ({ ...each, deviceCount: 1, sortOrder }))
/**
 * With `?sample={"parameters":{"sample.package.rise":10}}` all packages cost 10 yuan more, even if a page
 * still shows the old price.
 */
const packages = ({ parameters }: SampleState) => {
  const rise = Number(parameters['sample.package.rise'] ?? 0)
  return firstPackages.map((each) => ({ ...each, actualPrice: each.actualPrice + rise, price: each.price + rise }))
}
const packageOf = (id: unknown, state: SampleState) =>
  packages(state).find((each) => each.id === Number(id)) ?? fail(1004, '套餐已下架')

/** Called when an order is paid. Adds a device, or extends the one that the order names. */
const settle = (days: number, deviceId?: unknown) => () => {
  const { all } = devices()
  const renewed = all.find(({ id }) => String(id) === String(deviceId))
  if (renewed) {
    const start = dayjs(renewed.expiredTime).isAfter(dayjs()) ? dayjs(renewed.expiredTime) : dayjs()
    renewed.expiredTime = start.add(days, 'day').format('YYYY-MM-DD HH:mm:ss')
    return
  }
  const id = Math.max(...all.map((each) => each.id)) + 1
  const expiredTime = dayjs().add(days, 'day').format('YYYY-MM-DD HH:mm:ss')
  all.push({ id, deviceId: id, bindId: id, expiredTime, online: 0, onlineTime: 0, wxNickname: '', wxAvatar: '' })
  devices().current = id
}

export default family({
  'POST /api/vov/multiDevice/list': forUser(({ body }) => {
    const { all, current } = devices()
    const deviceList = all.map((each) => ({
      ...each,
      wxLoginStatus: each.online,
      isCurrentDevice: Number(each.id === current),
    }))
    return {
      deviceList: deviceList.filter(({ online }) => body.wxLoginStatus === undefined || online === body.wxLoginStatus),
      deviceLimit: 5,
    }
  }),
  'GET /api/vov/multiDevice/switch': forUser(({ query }) => {
    const chosen = devices().all.find(({ id }) => id === Number(query.deviceId)) ?? fail(1004, '设备不存在')
    devices().current = chosen.id
  }),
  'GET /api/vov/multiDevice/getPackageList': forUser(({ state }) => packages(state)),
  'POST /api/lzv/vov/order/queryOrderPrice': forUser(({ body, state }) => ({
    payAmount: packageOf(body.packageId, state).price,
  })),
  // Users can't pay from their balance before they have verified their identity. To simulate that:
  // `?sample={"failures":{"/api/lzv/vov/order/createDeviceOrder":10400}}`.
  'POST /api/lzv/vov/order/createDeviceOrder': forUser(({ body, state }) => {
    const { actualPrice, price, days } = packageOf(body.packageId, state)
    if (Number(body.expectAmount) !== actualPrice) fail(1007, '套餐价格有变化，请重新确认')
    const order = {
      amount: price,
      msg: '云发单',
      target: 'cloud-billing' as const,
      settle: settle(days, body.orderType === 1 && body.deviceId),
    }
    const orderNo = openPayOrder('VOV', order)
    if (!price) order.settle()
    return { orderNo }
  }),
})
