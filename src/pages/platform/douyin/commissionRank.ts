import { settings } from '@/base/settings'
import type { SharePosterPreset } from '@/base/sharePresets'
import { tabsOf } from '@/common/paging'
import { useVidozaroStore } from '@/store/modules/vidozaro'
import type { ChannelList } from '../channel/channels'
import ListDyCommissionRank from './component/list-dy-commission-rank.vue'
import { queryRankList, toGoods } from './rankedGoods'

export const periods = tabsOf([1, '24小时榜'], [2, '近7日榜'])
export const rankCategories = tabsOf([1, '食品饮料'], [2, '服饰配饰'], [3, '美妆日化'], [4, '家居建材'])

const picture = (name: string) => `${settings.staticHost}/app/images/platform/dy/${name}.png`
const page = '/pages/tiktok/commission-rank'
const sharePreset: SharePosterPreset & { boxCss: object } = {
  title: '抖音限时高佣榜单',
  summary: '限时爆款好物，实时更新',
  href: '',
  color: '#ffffff',
  bgColor: '#16091A',
  posterBg: picture('commission_rank_poster'),
  linkImage: '/static/images/common/logo_dy.png',
  pageInfo: { pages: page },
  boxCss: { paddingBottom: '100rpx' },
}

export const commissionRank: ChannelList = {
  async load({ currentPage, pageSize, queryParams }) {
    const filters = Object.entries(queryParams ?? {}).filter(([, value]) => value)
    const { data } = await queryRankList({ page: currentPage, size: pageSize, ...Object.fromEntries(filters) })
    return { data: { resultList: data?.records?.map(toGoods), totalCount: data?.total } }
  },
  filters: { timeEnum: 1, categoryEnum: 1, keyword: '' },
  paging: { pageSize: 10 },
  rows: ListDyCommissionRank,
  banner: picture('commission_rank'),
  background: '#16091A',
  isDark: true,
  empty: { text: '暂无榜单商品' },
  share: {
    preset: sharePreset,
    icon: '/static/images/tiktok/fxhc.png',
    platform: 'DOUYIN',
    makeLink: () => useVidozaroStore().setActivityKzLinkUrl(page),
  },
}
