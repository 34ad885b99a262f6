import { parameters } from '../data/parameters'
import { fail, family } from '../family'

const entries = (values: Record<string, string | number>) =>
  Object.entries(values).map(([itemLabel, itemValue], sort) => ({ itemKey: String(itemValue), itemLabel, itemValue, sort }))

const dictionaries: Record<string, ReturnType<typeof entries>> = {
  PlatformAllianceAuthorization: entries({ 淘宝: 'TAOBAO', 京东: 'JD', 拼多多: 'PDD', 唯品会: 'VIP' }),
  MaterialCenterPlatform: entries({ 淘宝: 'TAOBAO', 京东: 'JD', 拼多多: 'PDD', 抖音: 'DOUYIN' }),
  IncomeHistoryDateTab: entries({ 近7天: 7, 近30天: 30, 近90天: 90 }),
  MonitorTypeOptions: entries({ 文字: '1', 图片: '2', 链接: '3', 小程序: '4' }),
}

export default family({
  'GET /api/lzv/common/lzParam/getByKey': ({ query: { key = '' }, state }) => {
    const value = state.parameters[key] ?? parameters[key]
    if (value === undefined) return null
    const status = key === 'app.home.guide.config' ? Number(state.guide) : 1
    return { paramKey: key, paramValue: typeof value === 'string' ? value : JSON.stringify(value), status }
  },
  'GET /api/lzv/common/lzDict/listByType': ({ query: { dictType = '' } }) => dictionaries[dictType] ?? [],

  // This one answers in the region service's own envelope.
  'GET /api/lzv/common/region/info': ({ query }) => {
    if (Number.isNaN(Number(query.latitude || 0))) fail(400, '坐标有误')
    const body = {
      latitude: query.latitude || '30.274085',
      longitude: query.longitude || '120.155070',
      province: '浙江省',
      city: '杭州市',
      district: '西湖区',
      administrativeCode: '330106',
      poiName: '栗树湾广场',
      address: '浙江省杭州市西湖区栗树路8号',
    }
    return Response.json({ code: 0, body })
  },
  'POST /api/app/getAppVersion': ({ state, headers }) => ({
    isForceUpdate: 0,
    isHotFix: 0,
    isForce: 0,
    content: '修复已知问题',
    url: '/sample/package/lizhou.apk',
    version: headers.get('app_version'),
    ...state.update,
  }),
})
