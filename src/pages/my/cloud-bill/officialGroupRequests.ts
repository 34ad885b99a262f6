import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { withNumbers } from '@/base/numbers'
import type { AllianceType } from '@/base/platforms'
import { query } from '@/common/service/client'
import { type ListReply, type ListRequest, withRows } from '@/common/service/lists'
import type { SourceGroup } from '@/common/service/sourceGroups'

export const messageTypes = { text: 0, media: 1, channel: 4, note: 5 } as const

/** A message in an official group. */
export interface GroupMessage {
  msgId: number | string
  msgTime?: string | number
  /** One of `messageTypes`. For other types, only the time is shown. */
  msgType: number
  /**
   * The text, which may have markup; the URL of a picture or video; or the title of a note, with its
   * text on the following lines.
   */
  materialText?: string
  /** The message promotes goods. */
  hasBuyButton?: boolean | number
  allianceType?: AllianceType
  originGoodsId?: string
  sourceMaterial?: SourceGroup['sourceMaterial']
  convertType?: number | string
  /** Only for messages of the type `channel`: the picture and the name of a video channel. */
  finderCover?: string
  finderNickname?: string
}

/** Returns the newest messages first. `queryParams` can have `roomId`, `sourceMaterial` and `keyword`. */
export const searchSingleGroupMessages = async (body: ListRequest) =>
  withRows(
    await query<ListReply<GroupMessage>>('/api/vov/vovGroupMaterial/searchSingleGroupMessages', body),
    (message) => withNumbers(message, ['msgType']),
  )

interface RoomKey {
  /** The source group's id. */
  roomId?: string
  sourceMaterial?: SourceGroup['sourceMaterial']
}

/** Returns the number of the page that a message is on now. */
export const getMaterialPageInGroup = (body: RoomKey & { msgId: number; pageSize: number }) =>
  query<{ currentPage?: number } | null>('/api/vov/vovGroupMaterial/getMaterialPageInGroup', body, { isQuiet: true })

/** Loads the data of the group itself. Errors aren't shown, because its messages can be read without it. */
export const getPurchaseChartRoomGoodsInfo = (body: RoomKey & { roomType?: string }) =>
  query<SourceGroup | null>('/api/vov/sourceGroup/getPurchaseChartRoomGoodsInfo', body, { isQuiet: true })

/** Returns the current offer for the goods of a message. */
export const buyGroupGoods = (
  body: Pick<GroupMessage, 'msgId' | 'sourceMaterial' | 'allianceType' | 'originGoodsId'> & { content?: string },
) => query<Pick<GoodsItem, 'originGoodsId' | 'allianceType'> | null>('/api/vov/vovGroupMaterial/buyGroupGoods', body)

/** Goods that were promoted in a group, with the messages about them. */
export interface GroupGoodsItem extends GoodsItem {
  msgTime?: string | number
  couponPrice?: Yuan
  /** Entries of type 0 are texts. */
  materialData?: { type: number | string; msgId: number | string; content?: string }[]
}

/**
 * `queryParams` can have `roomId`, `sourceMaterial`, `keyword` and `time` (0: today, 1: yesterday, 2:
 * the day before yesterday).
 */
export const searchSingleGroupGoods = (body: ListRequest) =>
  query<ListReply<GroupGoodsItem>>('/api/vov/vovGroupMaterial/searchSingleGroupGoods', body)

/** A message that was found by a search in all groups. */
export interface GroupMessageHit {
  msgId: number | string
  roomId: number | string
  roomType?: number
  roomName?: string
  sourceMaterial?: SourceGroup['sourceMaterial']
  materialText?: string
  createTime?: string
}

/** `queryParams` has `keyword`. */
export const searchAllGroupMessages = (body: ListRequest) =>
  query<ListReply<GroupMessageHit>>('/api/vov/vovGroupMaterial/searchAllGroupMessages', body)

/** Returns tags that describe a group, and the format of its messages. */
export const roomIntro = (body: { roomId: SourceGroup['id']; roomType?: number }) =>
  query<{ introTags?: string[]; introFormat?: string } | null>('/api/vov/sourceGroup/roomIntro', body)

/** One item of a material library. */
export interface MaterialLibraryItem {
  id: number | string
  createTime?: string | number
  /** 0: text, 1: picture or video. */
  contentType: number
  content?: string
}

type Cursor = string | number | null
/** Returns the newest items first. To load older ones, pass the cursor of the last response. */
export const getMaterialList = (body: {
  pageSize: number
  materialId?: number
  cursorTime?: Cursor
  cursorId?: Cursor
}) =>
  query<{ contents?: MaterialLibraryItem[]; nextCursorTime?: Cursor; nextCursorId?: Cursor } | null>(
    '/api/material/getList',
    body,
  )
