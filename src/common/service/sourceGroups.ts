import type { AllianceType } from '@/base/platforms'
import { post, query } from './client'
import type { ListReply, ListRequest } from './lists'

/** An official group whose posts the user's groups can repeat. Only `id` and `sourceMaterial` together identify it. */
export interface SourceGroup {
  id: number | string
  name?: string
  avatar?: string
  roomType?: number
  sourceMaterial?: number | string
  /** Whether the group is one of the user's favourites. */
  isCollect?: boolean | number
  lastMessageTime?: string | number
}

/** queryParams: queryType. Without it, all types are returned. */
export const getPurchaseChartRoomList = (body: ListRequest) =>
  query<ListReply<SourceGroup>>('/api/vov/sourceGroup/getPurchaseChartRoomList', body)

/** The user's favourite groups. */
export const getCollectPurchaseChartRoomList = (body: ListRequest) =>
  query<ListReply<SourceGroup>>('/api/vov/sourceGroup/getCollectPurchaseChartRoomList', body)

/** Adds a group to the user's favourites or removes it. */
export const favourSourceGroup = ({ id: roomId, sourceMaterial, roomType }: SourceGroup, isFavourite: boolean) =>
  isFavourite
    ? post('/api/vov/sourceGroup/addCollectPurchaseChartRoom', { roomId, sourceMaterial, roomType })
    : post('/api/vov/sourceGroup/cancelCollectPurchaseChartRoom', { roomId, sourceMaterial })

/** Resolves with the message's text, with the user's own links in it. The text may be empty. */
export const copyMsg = (body: {
  msgId: number | string
  sourceMaterial?: SourceGroup['sourceMaterial']
  content: string
}) => query<{ copyInfo?: string }>('/api/vov/vovGroupMaterial/copyMsg', body)

/** What an official group last posted about a goods item. */
export interface LatestMaterial {
  /** Addresses of pictures. */
  imageContents?: string[]
  /** May contain markup. */
  promotionMsg?: string
  /** The link in the text. */
  goodsLink?: string
  publishTimeDesc?: string
  publishTime?: string | number
  roomName?: string
  roomCount?: number
}

/** Its own fields take precedence over those of `latestMaterial`. */
export interface GoodsMaterialSummary {
  originGoodsId?: string | number
  allianceTypeCode?: AllianceType
  latestMaterial?: LatestMaterial | null
  promotionMsg?: string
  goodsLink?: string
  latestMaterialTimeDesc?: string
  /** The group in which the material was posted. */
  roomName?: string
  /** In how many groups the material was posted. */
  roomCount?: number
}

/** Accepts at most 50 goods. Resolves with the summaries, or with an object that contains them. */
export const batchLatestGoodsMaterials = (body: { goodsList: { originGoodsId: string; allianceTypeCode: string }[] }) =>
  query<GoodsMaterialSummary[] | { list?: GoodsMaterialSummary[]; resultList?: GoodsMaterialSummary[] }>(
    '/api/vov/vovGroupMaterial/batchLatestGoodsMaterials',
    body,
    { isQuiet: true },
  )
