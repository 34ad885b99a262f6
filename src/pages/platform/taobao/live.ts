import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { get } from '@/common/service/client'
import { goodsList } from '@/common/service/goodsLists'
import type { ChannelGoods } from '../channel/channels'
import ListTbzb from './component/list-tbzb.vue'

export type LiveGoods = GoodsItem & { commission?: Yuan }

const queryMarketObjectsTab = () =>
  get<{ channelId?: string; name?: string }[] | null>('/api/roz/taoBao/queryMarketObjectsTab')

/** Goods that are sold in live rooms. */
export const liveGoods: ChannelGoods = {
  load: goodsList('/api/roz/taoBao/queryMarketObjects'),
  async categories() {
    const { data } = await queryMarketObjectsTab()
    return (data ?? []).flatMap(({ channelId, name = '' }) =>
      channelId ? [{ key: channelId, name, pageSize: 20 }] : [],
    )
  },
  categoryFilter: 'channelId',
  reloadsOnChoose: true,
  dropDown: true,
  rows: ListTbzb,
}
