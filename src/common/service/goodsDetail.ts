import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { post } from './client'

/** Some have but the picture that lists show. */
const withPictures = (goods: GoodsItem): GoodsItem =>
  goods.imageUrls?.length || !goods.image ? goods : { ...goods, imageUrls: [goods.image] }

/** Goods that are sold out or no longer promoted come back without `originGoodsId`. */
export async function getGoodsDetail(body: { originGoodsId?: string; allianceType?: AllianceType; category?: string }) {
  const reply = await post<GoodsItem | null>('/api/goodsDetail/getGoodsDetail', body)
  return { ...reply, data: reply.data && withPictures(reply.data) }
}
