import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { query } from './client'

/** The detail names its coupon's address in its own way. */
type SentDetail = GoodsItem & { couponUrl?: string | null }

function asGoodsItem({ couponUrl, ...goods }: SentDetail): GoodsItem {
  // Some have but the picture that lists show.
  const imageUrls = goods.imageUrls?.length || !goods.image ? goods.imageUrls : [goods.image]
  return { ...goods, imageUrls, couponLink: couponUrl || goods.couponLink }
}

/** Goods that are sold out or no longer promoted come back without `originGoodsId`; any may come without their platform. */
export async function getGoodsDetail(body: { originGoodsId?: string; allianceType?: AllianceType; category?: string }) {
  const reply = await query<SentDetail | null>('/api/goodsDetail/getGoodsDetail', body)
  return { ...reply, data: reply.data && asGoodsItem({ ...reply.data, allianceType: reply.data.allianceType ?? body.allianceType }) }
}
