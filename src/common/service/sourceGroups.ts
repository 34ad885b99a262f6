import type { AllianceType } from '@/base/platforms'
import { post, query } from './client'
import type { ListAnswer, ListRequest } from './lists'

/** An official group whose posts the user's groups can follow. It is named by id and sourceMaterial together. */
export interface SourceGroup {
  id: number | string
  name?: string
  avatar?: string
  roomType?: number
  sourceMaterial?: number | string
  /** The user has made it a favourite. */
  isCollect?: boolean | number
  lastMessageTime?: string | number
}

/** queryParams: queryType, or none for every type. */
export const getPurchaseChartRoomList = (body: ListRequest) =>
  query<ListAnswer<SourceGroup>>('/api/vov/sourceGroup/getPurchaseChartRoomList', body)

/** The user's favourites. */
export const getCollectPurchaseChartRoomList = (body: ListRequest) =>
  query<ListAnswer<SourceGroup>>('/api/vov/sourceGroup/getCollectPurchaseChartRoomList', body)

/** Makes a group one of the user's favourites, or no longer. */
export const favourSourceGroup = ({ id: roomId, sourceMaterial, roomType }: SourceGroup, isFavourite: boolean) =>
  isFavourite
    ? post('/api/vov/sourceGroup/addCollectPurchaseChartRoom', { roomId, sourceMaterial, roomType })
    : post('/api/vov/sourceGroup/cancelCollectPurchaseChartRoom', { roomId, sourceMaterial })

/** Answers the text to copy; empty: the caller's own text holds. */
export const copyMsg = (body: { msgId: number | string; sourceMaterial?: SourceGroup['sourceMaterial']; content: string }) =>
  query<{ copyInfo?: string }>('/api/vov/vovGroupMaterial/copyMsg', body)

/** What an official group last posted about a goods item. */
export interface LatestMaterial {
  /** Addresses of pictures. */
  imageContents?: string[]
  /** May hold markup. */
  promotionMsg?: string
  /** The link that the text carries. */
  goodsLink?: string
  publishTimeDesc?: string
  publishTime?: string | number
  roomName?: string
  roomCount?: number
}

/** Its own fields go before those of the material. */
export interface GoodsMaterialSummary {
  originGoodsId?: string | number
  allianceTypeCode?: AllianceType
  latestMaterial?: LatestMaterial | null
  promotionMsg?: string
  goodsLink?: string
  latestMaterialTimeDesc?: string
  /** The group that it came from … */
  roomName?: string
  /** … and in how many groups it came. */
  roomCount?: number
}

/** Takes 50 goods at most. Answers the summaries, or a record that holds them. */
export const batchLatestGoodsMaterials = (body: { goodsList: { originGoodsId: string; allianceTypeCode: string }[] }) =>
  query<GoodsMaterialSummary[] | { list?: GoodsMaterialSummary[]; resultList?: GoodsMaterialSummary[] }>(
    '/api/vov/vovGroupMaterial/batchLatestGoodsMaterials',
    body,
    { isQuiet: true },
  )
