import { settings } from '@/base/settings'
import type { SharePosterPreset } from '@/base/sharePresets'
import { tabsOf } from '@/common/paging'
import { fetchDouYinGoodsPage } from '@/common/service/douyin'
import type { ChannelList } from '../channel/channels'
import ListRmqd from '../channel/component/list-rmqd.vue'

const picture = (name: string) => `${settings.staticHost}/app/images/platform/dy/${name}.png`
/** The properties of `ActivityIntro` for an activity: the URLs of its two pictures. */
export const introOf = (activity: 'dycs' | 'dyczg') => ({
  steps: picture(`${activity}_step`),
  title: picture(`${activity}_title`),
})

const preset = (look: Pick<SharePosterPreset, 'title' | 'summary' | 'bgColor' | 'posterBg'>): SharePosterPreset => ({
  ...look,
  href: '',
  linkImage: '/static/images/common/logo_dy.png',
})

const douyinSupermarketSharePreset = preset({
  title: '✅抖音超市',
  summary: '抖音超市一站购，送货上门售后无忧！',
  bgColor: '#50d706',
  posterBg: picture('banner_dycs'),
})
const douyinOneYuanSharePreset = preset({
  title: '✅抖音限时1元购',
  summary: '抖音限时1元购，全场低至1元无限薅~',
  bgColor: '#ffd2d3',
  posterBg: picture('banner_dy1yg'),
})
const douyinValueBuySharePreset = preset({
  title: '✅抖音超值购',
  summary: '【抖音电商】超值购专区，大牌正品，全网低价',
  bgColor: '#ff3b40',
  posterBg: picture('banner_dyczg'),
})

export const douyinSupermarket: ChannelList = {
  background: '#2fae1e',
  isDark: true,
  load: fetchDouYinGoodsPage,
  byRequestId: true,
  filters: { goodsType: 19 },
  tabs: {
    filter: 'goodsType',
    list: tabsOf(
      [19, '零食特产'],
      [20, '粮油调味'],
      [21, '美容护肤'],
      [22, '酒水乳饮'],
      [2, '日用家居'],
      [23, '母婴亲子'],
      [24, '家庭清洁'],
    ),
  },
  rows: ListRmqd,
  share: { preset: douyinSupermarketSharePreset },
}

export const douyinValueBuy: ChannelList = {
  background: '#ff3b40',
  isDark: true,
  load: fetchDouYinGoodsPage,
  byRequestId: true,
  filters: { goodsType: 1 },
  tabs: {
    filter: 'goodsType',
    list: tabsOf(
      [1, '食品饮料'],
      [2, '日用家居'],
      [3, '美妆护肤'],
      [4, '母婴孕童'],
      [5, '数码家电'],
      [6, '个护家清'],
      [7, '服饰内衣'],
      [25, '生鲜蔬菜'],
      [8, '运动户外'],
      [9, '玩具乐器'],
      [13, '钟表配饰'],
      [14, '图书教育'],
      [15, '礼品文创'],
      [16, '其他'],
    ),
  },
  share: { preset: douyinValueBuySharePreset },
}

export const douyinOneYuan: ChannelList = {
  background: '#ff5a60',
  isDark: true,
  load: fetchDouYinGoodsPage,
  byRequestId: true,
  filters: { goodsType: 17, searchType: 4 },
  tabs: { filter: 'goodsType', list: tabsOf([17, '精选福利'], [18, '智能家居'], [1, '食品饮料']), look: 'spread' },
  share: { preset: douyinOneYuanSharePreset },
}
