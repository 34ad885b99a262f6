import type { AllianceType } from '@/base/platforms'
import { query } from './client'
import type { ListReply, ListRequest } from './lists'

/** A WeChat user whose moments the cloud device can repost. */
export interface MomentSource {
  id: number | string
  wxId: string | number
  wxAvatar?: string
  wxName?: string
  /** In lists that also contain groups, `name` and `avatar` replace `wxName` and `wxAvatar`. */
  name?: string
  avatar?: string
  lastMessageTime?: string | number
  customName?: string
  roomDesc?: string
  customDesc?: string
  createTime?: number
  updateTime?: number
}

export const wxSnsList = () => query<MomentSource[]>('/api/vov/cloudConfig/wxSnsList', {})

export interface MomentPreviewItem {
  avatar?: string
  nickname?: string
  publishTime?: string | number
  /** `content` and `comment` contain markup. */
  content?: string
  comment?: string
  link?: string
  images?: string[]
  allianceType?: AllianceType
  originGoodsId?: string
}

/** Loads the moments of a source whose `wxId` is 1 or 2. The list pages by request id. queryParams: wxId. */
export const previewWxSnsFirstAndSecond = (body: ListRequest) =>
  query<ListReply<MomentPreviewItem>>('/api/vov/cloudConfig/previewWxSnsFirstAndSecond', body)

/** Like `previewWxSnsFirstAndSecond`, for the source whose `wxId` is 3. */
export const previewWxSnsThird = (body: ListRequest) =>
  query<ListReply<MomentPreviewItem>>('/api/vov/cloudConfig/previewWxSnsThird', body)
