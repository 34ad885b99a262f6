import { readTime } from '@/base/times'
import { queryClassification, queryTaoBaoGoodsWaterfall } from '@/common/service/goodsLists'
import type { ChannelHome } from '../channel/channels'
import type { FlashSale } from './taobaoRequests'

export const taobao: ChannelHome = {
  title: '淘宝×天猫',
  titlePicture: '/static/images/platform/tb/navbar_title.png',
  background: 'linear-gradient(90deg, #ff7a1a, #ff3b2f)',
  search: { platform: 'tb' },
  load: queryTaoBaoGoodsWaterfall,
  filters: { searchType: 0, leaveType: 1 },
  async categories() {
    const { data } = await queryClassification()
    return (data ?? []).map(({ cid, cName }) => ({ key: cid, name: cName }))
  },
  priceFilter: true,
}

/** The start of the next flash sale, as a timestamp in ms, or 0 if none is planned. */
export function nextFlashSale(sale: FlashSale | null): number {
  const next = sale?.flashSaleGoodsTimeRespDTOList?.find(({ status }) => Number(status) === 2)
  return readTime(next?.ddqTime)?.valueOf() ?? 0
}
