import {
  freeShipping99SharePreset,
  juhuasuanSharePreset,
  remoteFreeShippingSharePreset,
  rushListSharePreset,
  type SharePosterPreset,
  signInRedPacketSharePreset,
  tmallGlobalSharePreset,
} from '@/base/sharePresets'
import { tabsOf } from '@/common/paging'
import { goodsList } from '@/common/service/goodsLists'
import type { ChannelList } from '../channel/channels'
import ListRmqd from '../channel/component/list-rmqd.vue'
import ListAljk from './component/list-aljk.vue'
import ListBy from './component/list-by.vue'
import ListBybt from './component/list-bybt.vue'
import ListFqb from './component/list-fqb.vue'
import ListJhs from './component/list-jhs.vue'
import ListPyby from './component/list-pyby.vue'
import ListQdhb from './component/list-qdhb.vue'
import ListTmcs from './component/list-tmcs.vue'
import ListTmgj from './component/list-tmgj.vue'

const mostCategories = tabsOf(
  [0, '全部'],
  [1, '女装'],
  [2, '男装'],
  [3, '内衣'],
  [4, '美妆'],
  [5, '配饰'],
  [6, '鞋品'],
  [7, '箱包'],
  [8, '儿童'],
  [9, '母婴'],
  [10, '居家'],
  [11, '美食'],
  [12, '数码'],
  [13, '家电'],
)
export const taobaoCategories = [...mostCategories, ...tabsOf([14, '其他'], [15, '车品'], [16, '文体'], [17, '宠物'])]
const subsidyCategories = [...mostCategories, ...tabsOf([14, '车品'], [15, '文体'], [16, '宠物'], [17, '其他'])]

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
  tabs: {
    filter: 'goodsType',
    list: tabsOf([0, '爆款清单'], [1, '大牌直补'], [2, '品牌清单'], [3, '两件半价']),
    look: 'spread',
  },
  rows: ListTmgj,
}

export const tmallSupermarket: ChannelList = {
  load: goodsList('/api/roz/taoBao/queryTmallSupermarketGoods'),
  byRequestId: true,
  filters: { channelId: 0, priceType: 3, goodsType: 0 },
  tabs: {
    filter: 'channelId',
    list: tabsOf([0, '低价包邮'], [1, '猫超热销'], [2, '即将开始'], [3, '一元购']),
    look: 'segments',
  },
  rows: ListTmcs,
}

export const superSelection: ChannelList = {
  load: goodsList('/api/roz/taoBao/querySuperUSelection'),
  filters: { goodsType: 0 },
  tabs: {
    filter: 'goodsType',
    list: tabsOf([0, 'U选尖货'], [1, 'U选好价'], [2, 'U选星标'], [3, '品牌U选'], [4, 'U选快抢'], [5, 'U选爆品']),
  },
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
    list: tabsOf([4, '3元专区'], [3, '6元专区'], [2, '9元专区']),
    look: 'segments',
  },
  rows: ListBy,
}

export const largeCoupons: ChannelList = {
  load: goodsList('/api/roz/taoBao/queryLargeCouponGoods'),
  filters: { goodsType: 0 },
  tabs: {
    filter: 'goodsType',
    list: tabsOf([0, '全部'], [1, '女装'], [2, '食品'], [3, '美妆个护'], [4, '家居家装'], [5, '母婴']),
  },
  rows: ListRmqd,
}

export const aliHealth: ChannelList = {
  load: goodsList('/api/roz/taoBao/queryAliHealthGoods'),
  filters: { goodsType: 1 },
  tabs: { filter: 'goodsType', list: tabsOf([1, '健康体检'], [2, '口腔护理'], [0, '疫苗预约']), look: 'spread' },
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
/**
 * The tabs -2 and -1 are the real-time and the whole-day ranking of all goods. The others are categories
 * of the real-time ranking.
 */
export const rushRanking: ChannelList = {
  ...shared(rushListSharePreset),
  load: (body) => {
    const { tab } = body.queryParams as { tab: number }
    return queryRushRanking({
      ...body,
      queryParams: { rankingType: tab === -1 ? 2 : 1, goodsType: tab < 0 ? null : tab },
    })
  },
  filters: { tab: -2 },
  tabs: {
    filter: 'tab',
    list: tabsOf(
      [-2, '实时榜'],
      [-1, '全天榜'],
      [0, '精选'],
      [1, '美食'],
      [2, '居家日用'],
      [3, '女装'],
      [4, '美妆'],
      [5, '数码家电'],
      [6, '鞋品'],
      [7, '男装'],
      [8, '内衣'],
      [9, '母婴'],
      [10, '家装家纺'],
      [11, '文娱车品'],
      [12, '配饰'],
      [13, '箱包'],
      [14, '户外运动'],
    ),
  },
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
