import { tabsOf } from '@/common/paging'
import { fetchDouYinGoodsPage } from '@/common/service/douyin'
import { withRows } from '@/common/service/lists'
import type { ChannelBar, ChannelGoods, SearchBarProps } from '../channel/channels'
import ListDyStore from './component/list-dy-store.vue'
import { type DouyinLiveRoom, queryDouYinCategoryList, queryLiveStreamingList } from './liveRooms'

export const douyin: ChannelBar & { search: SearchBarProps } = {
  title: '抖音',
  titlePicture: '/static/images/platform/dy/navbar_title.png',
  background: 'linear-gradient(90deg, #2b2d42, #fe2c55)',
  search: { platform: 'dy', iconBg: '#FF1447' },
}

export const douyinGoods: ChannelGoods = {
  load: fetchDouYinGoodsPage,
  byRequestId: true,
  endsOn: 'shortPage',
  filters: { searchType: 0 },
  categories: tabsOf(
    [0, '全部'],
    [1, '食品饮料'],
    [2, '日用家居'],
    [3, '美妆护肤'],
    [4, '母婴孕童'],
    [5, '数码家电'],
    [6, '个护家清'],
    [7, '服饰内衣'],
    [8, '运动户外'],
    [9, '玩具乐器'],
    [10, '萌宠乐园'],
    [11, '鞋靴箱包'],
    [12, '鲜花园艺'],
    [13, '钟表配饰'],
    [14, '图书教育'],
    [15, '礼品文创'],
    [16, '其他'],
  ),
  priceFilter: true,
}

/** Live rooms by category. The filter `roomName` is what the user searches for. */
export const liveRooms: ChannelGoods = {
  async load(body) {
    const { categoryId } = body.queryParams as Pick<DouyinLiveRoom, 'categoryId'>
    return withRows(await queryLiveStreamingList(body), (room) => ({ ...room, categoryId }))
  },
  filters: { roomName: '' },
  async categories() {
    const { data } = await queryDouYinCategoryList()
    return (data ?? []).map(({ code, desc }) => ({ key: code, name: desc }))
  },
  categoryFilter: 'categoryId',
  rows: ListDyStore,
}
