import {
  freeShipping99SharePreset,
  juhuasuanSharePreset,
  remoteFreeShippingSharePreset,
  rushListSharePreset,
  type SharePosterPreset,
  signInRedPacketSharePreset,
  tmallGlobalSharePreset,
} from '@/base/sharePresets'
import type { ListTab } from '@/common/paging'
import { goodsList } from '@/common/service/goodsLists'
import type { ChannelList } from '../channel/channels'
import ListAljk from './component/list-aljk.vue'
import ListBy from './component/list-by.vue'
import ListBybt from './component/list-bybt.vue'
import ListFqb from './component/list-fqb.vue'
import ListJhs from './component/list-jhs.vue'
import ListPyby from './component/list-pyby.vue'
import ListQdhb from './component/list-qdhb.vue'
import ListRmqd from './component/list-rmqd.vue'
import ListTmcs from './component/list-tmcs.vue'
import ListTmgj from './component/list-tmgj.vue'

/** Creates tabs from their names. The keys count up from `first`. */
const keyed = (first: number, ...names: string[]): ListTab[] => names.map((name, index) => ({ key: first + index, name }))

const mostCategories = '全部 女装 男装 内衣 美妆 配饰 鞋品 箱包 儿童 母婴 居家 美食 数码 家电'.split(' ')
export const taobaoCategories = keyed(0, ...mostCategories, '其他', '车品', '文体', '宠物')
const subsidyCategories = keyed(0, ...mostCategories, '车品', '文体', '宠物', '其他')

const shared = (preset: SharePosterPreset, icon?: string): Partial<ChannelList> => ({
  share: { preset, icon, platform: 'TAOBAO' },
  banner: preset.posterBg,
  background: preset.bgColor,
})

export const juhuasuan: ChannelList = {
  ...shared(juhuasuanSharePreset),
  load: goodsList('/api/roz/taoBao/queryJuHuaSuan'),
  byRequestId: true,
  filters: { cidType: 0 },
  tabs: { filter: 'cidType', list: taobaoCategories },
  rows: ListJhs,
}

export const tmallGlobal: ChannelList = {
  ...shared(tmallGlobalSharePreset, '/static/images/platform/tb/tmgj_share_btn.png'),
  isDark: true,
  load: goodsList('/api/roz/taoBao/queryTmallGlobalGoods'),
  filters: { goodsType: 0 },
  tabs: { filter: 'goodsType', list: keyed(0, '爆款清单', '大牌直补', '品牌清单', '两件半价'), look: 'spread' },
  rows: ListTmgj,
}

export const tmallSupermarket: ChannelList = {
  load: goodsList('/api/roz/taoBao/queryTmallSupermarketGoods'),
  byRequestId: true,
  filters: { channelId: 0, priceType: 3, goodsType: 0 },
  tabs: { filter: 'channelId', list: keyed(0, '低价包邮', '猫超热销', '即将开始', '一元购'), look: 'segments' },
  rows: ListTmcs,
}

export const superSelection: ChannelList = {
  load: goodsList('/api/roz/taoBao/querySuperUSelection'),
  filters: { goodsType: 0 },
  tabs: { filter: 'goodsType', list: keyed(0, 'U选尖货', 'U选好价', 'U选星标', '品牌U选', 'U选快抢', 'U选爆品') },
}

export const billionSubsidy: ChannelList = {
  load: goodsList('/api/roz/taoBao/queryHundredBillionSubsidyGoods'),
  byRequestId: true,
  filters: { searchName: '', goodsType: 0, priceType: 2 },
  tabs: { filter: 'goodsType', list: subsidyCategories },
  rows: ListBybt,
}

export const freeShipping99: ChannelList = {
  ...shared(freeShipping99SharePreset),
  load: goodsList('/api/roz/taoBao/queryNineNinetyGoodsNew'),
  byRequestId: true,
  filters: { type: 4 },
  tabs: {
    filter: 'type',
    list: [
      { key: 4, name: '3元专区' },
      { key: 3, name: '6元专区' },
      { key: 2, name: '9元专区' },
    ],
    look: 'segments',
  },
  rows: ListBy,
}

export const largeCoupons: ChannelList = {
  load: goodsList('/api/roz/taoBao/queryLargeCouponGoods'),
  filters: { goodsType: 0 },
  tabs: { filter: 'goodsType', list: keyed(0, '全部', '女装', '食品', '美妆个护', '家居家装', '母婴') },
  rows: ListRmqd,
}

export const aliHealth: ChannelList = {
  load: goodsList('/api/roz/taoBao/queryAliHealthGoods'),
  filters: { goodsType: 1 },
  tabs: { filter: 'goodsType', list: [...keyed(1, '健康体检', '口腔护理'), { key: 0, name: '疫苗预约' }], look: 'spread' },
  rows: ListAljk,
}

export const remoteFreeShipping: ChannelList = {
  ...shared(remoteFreeShippingSharePreset),
  load: goodsList('/api/roz/taoBao/queryRemoteFreeShippingGoods'),
  byRequestId: true,
  filters: { searchType: 1, goodsType: 0 },
  tabs: { filter: 'goodsType', list: taobaoCategories },
  sorts: {
    filter: 'searchType',
    tabs: [
      { name: '综合', value: 1 },
      { name: '券后价', down: 2, up: 3 },
      { name: '销量', down: 4, up: 5 },
    ],
  },
  rows: ListPyby,
}

const queryRushRanking = goodsList('/api/roz/taoBao/queryHotRanking')
const rushCategories = '精选 美食 居家日用 女装 美妆 数码家电 鞋品 男装 内衣 母婴 家装家纺 文娱车品 配饰 箱包 户外运动'.split(' ')
/** The tabs -2 and -1 are the real-time and the whole-day ranking of all goods. The others are categories of the real-time ranking. */
export const rushRanking: ChannelList = {
  ...shared(rushListSharePreset),
  load: (body) => {
    const { tab } = body.queryParams as { tab: number }
    return queryRushRanking({ ...body, queryParams: { rankingType: tab === -1 ? 2 : 1, goodsType: tab < 0 ? null : tab } })
  },
  filters: { tab: -2 },
  tabs: { filter: 'tab', list: keyed(-2, '实时榜', '全天榜', ...rushCategories) },
  reloadsOnCurrentTab: true,
  rows: ListFqb,
}

export const signInRedPackets: ChannelList = {
  ...shared(signInRedPacketSharePreset),
  isDark: true,
  load: goodsList('/api/roz/taoBao/querySignInRedEnvelope'),
  filters: { keyword: '', sort: 0 },
  sorts: {
    filter: 'sort',
    tabs: [
      { name: '综合', value: 0 },
      { name: '价格', down: 1, up: 3 },
      { name: '销量', value: 2 },
      { name: '最新', value: 5 },
    ],
  },
  rows: ListQdhb,
}
