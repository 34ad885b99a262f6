import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { query } from './client'

/** This request has another name for the coupon's address than the lists. */
type SentDetail = GoodsItem & { couponUrl?: string | null }

function asGoodsItem({ couponUrl, ...goods }: SentDetail): GoodsItem {
  // Some goods only have the picture that lists show.
  const imageUrls = goods.imageUrls?.length || !goods.image ? goods.imageUrls : [goods.image]
  return { ...goods, imageUrls, couponLink: couponUrl || goods.couponLink }
}

/**
 * Goods that are sold out or no longer promoted are returned without `originGoodsId`. The platform can be
 * missing in any response.
 */
export async function getGoodsDetail(body: { originGoodsId?: string; allianceType?: AllianceType; category?: string }) {
  const reply = await query<SentDetail | null>('/api/goodsDetail/getGoodsDetail', body)
  return {
    ...reply,
    data: reply.data && asGoodsItem({ ...reply.data, allianceType: reply.data.allianceType ?? body.allianceType }),
  }
}
