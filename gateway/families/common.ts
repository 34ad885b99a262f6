import { parameters } from '../data/parameters'
import { family } from '../family'

const entries = (values: Record<string, string | number>) =>
  Object.entries(values).map(([itemLabel, itemValue], sort) => ({
    itemKey: String(itemValue),
    itemLabel,
    itemValue,
    sort,
  }))

const period = (itemLabel: string, rangeType: string, granularity: 0 | 1 | 2, days?: number) => ({
  itemKey: rangeType + (days ?? ''),
  itemLabel,
  itemValue: JSON.stringify({ granularity, rangeType, days }),
})

const dictionaries: Record<string, object[]> = {
  PlatformAllianceAuthorization: entries({ 淘宝: 'TAOBAO', 京东: 'JD', 拼多多: 'PDD', 唯品会: 'VIP' }),
  MaterialCenterPlatform: entries({ 淘宝: 'TAOBAO', 京东: 'JD', 拼多多: 'PDD', 抖音: 'DOUYIN' }),
  IncomeHistoryDateTab: [
    period('今日', 'today', 0),
    period('昨日', 'yesterday', 0),
    period('近7日', 'lastDays', 1, 7),
    period('近30日', 'lastDays', 1, 30),
    period('近90日', 'lastDays', 1, 90),
    period('今年', 'thisYear', 2),
    period('近一年', 'lastYear', 2),
  ],
  MonitorTypeOptions: entries({ 文字: 'TEXT', 图片: 'IMAGE', 视频: 'VIDEO', 其他: 'OTHER' }),
}

export default family({
  'GET /api/lzv/common/lzParam/getByKey': ({ query: { key = '' }, state }) => {
    const value = state.parameters[key] ?? parameters[key]
    if (value === undefined) return null
    const status = key === 'app.home.guide.config' ? Number(state.guide) : 1
    return { paramKey: key, paramValue: typeof value === 'string' ? value : JSON.stringify(value), status }
  },
  'GET /api/lzv/common/lzDict/listByType': ({ query: { dictType = '' } }) => dictionaries[dictType] ?? [],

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
