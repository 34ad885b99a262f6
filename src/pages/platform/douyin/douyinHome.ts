import type { ListTab } from '@/common/paging'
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

const categories =
  '全部 食品饮料 日用家居 美妆护肤 母婴孕童 数码家电 个护家清 服饰内衣 运动户外 玩具乐器 萌宠乐园 鞋靴箱包 鲜花园艺 钟表配饰 图书教育 礼品文创 其他'

export const douyinGoods: ChannelGoods = {
  load: fetchDouYinGoodsPage,
  byRequestId: true,
  endsOn: 'shortPage',
  filters: { searchType: 0 },
  categories: categories.split(' ').map((name, key): ListTab => ({ key, name })),
  priceFilter: true,
}

/** Live rooms by category. The filter `roomName` is what the user searches for. */
export const liveRooms: ChannelGoods = {
  async load(body) {
    const { categoryId } = body.queryParams as Pick<DouyinLiveRoom, 'categoryId'>
    return withRows(await queryLiveStreamingList(body), (room) => ({ ...room, categoryId }))
  },
  filters: { roomName: '' },
  categories: async () => ((await queryDouYinCategoryList()).data ?? []).map(({ code, desc }) => ({ key: code, name: desc })),
  categoryFilter: 'categoryId',
  rows: ListDyStore,
}
