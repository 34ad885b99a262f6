import { defaultDateTabs } from '@/pages/my/income/dateRanges'
import { parameters } from '../data/parameters'
import { family } from '../family'

const entries = (values: Record<string, string | number>) =>
  Object.entries(values).map(([itemLabel, itemValue], sort) => ({ itemKey: String(itemValue), itemLabel, itemValue, sort }))

const dictionaries: Record<string, object[]> = {
  PlatformAllianceAuthorization: entries({ 淘宝: 'TAOBAO', 京东: 'JD', 拼多多: 'PDD', 唯品会: 'VIP' }),
  MaterialCenterPlatform: entries({ 淘宝: 'TAOBAO', 京东: 'JD', 拼多多: 'PDD', 抖音: 'DOUYIN' }),
  IncomeHistoryDateTab: [...defaultDateTabs, { name: '近90日', key: 'last90days', granularity: 1, rangeType: 'lastDays', days: 90 }].map(
    ({ name, key, ...range }, sort) => ({ itemKey: key, itemLabel: name, itemValue: JSON.stringify(range), sort }),
  ),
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
