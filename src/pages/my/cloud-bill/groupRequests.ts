import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { withNumbers } from '@/base/numbers'
import type { AllianceType } from '@/base/platforms'
import { query } from '@/common/service/client'
import { type ListAnswer, type ListRequest, withRows } from '@/common/service/lists'
import type { SourceGroup } from '@/common/service/sourceGroups'

export const messageTypes = { text: 0, media: 1, channel: 4, note: 5 } as const

/** What has been written in an official group. */
export interface GroupMessage {
  msgId: number | string
  msgTime?: string | number
  /** One of `messageTypes`; of any other only the time shows. */
  msgType: number
  /** The text, which may hold markup; of a picture or a video its address; of a note its title and below it what it says. */
  materialText?: string
  /** It promotes goods. */
  hasBuyButton?: boolean | number
  allianceType?: AllianceType
  originGoodsId?: string
  sourceMaterial?: SourceGroup['sourceMaterial']
  convertType?: number | string
  /** Of a card that leads to a video channel. */
  finderCover?: string
  finderNickname?: string
}

/** Newest first. queryParams: roomId, sourceMaterial, keyword. */
export const searchSingleGroupMessages = async (body: ListRequest) =>
  withRows(await query<ListAnswer<GroupMessage>>('/api/vov/vovGroupMaterial/searchSingleGroupMessages', body), (message) =>
    withNumbers(message, ['msgType']),
  )

interface RoomKey {
  /** The source group's id. */
  roomId?: string
  sourceMaterial?: SourceGroup['sourceMaterial']
}

/** On which page of its group a message stands now. */
export const getMaterialPageInGroup = (body: RoomKey & { msgId: number; pageSize: number }) =>
  query<{ currentPage?: number } | null>('/api/vov/vovGroupMaterial/getMaterialPageInGroup', body, { isQuiet: true })

/** The group itself. Its messages can be read without. */
export const getPurchaseChartRoomGoodsInfo = (body: RoomKey & { roomType?: string }) =>
  query<SourceGroup | null>('/api/vov/sourceGroup/getPurchaseChartRoomGoodsInfo', body, { isQuiet: true })

/** The goods of a message as they are sold today. */
export const buyGroupGoods = (
  body: Pick<GroupMessage, 'msgId' | 'sourceMaterial' | 'allianceType' | 'originGoodsId'> & { content?: string },
) => query<Pick<GoodsItem, 'originGoodsId' | 'allianceType'> | null>('/api/vov/vovGroupMaterial/buyGroupGoods', body)

/** Goods that a group has written about, with what it wrote. */
export interface GroupGoodsItem extends GoodsItem {
  msgTime?: string | number
  couponPrice?: Yuan
  /** Type 0 is a text. */
  materialData?: { type: number | string; msgId: number | string; content?: string }[]
}

/** queryParams: roomId, sourceMaterial, keyword, time (0 today, 1 yesterday, 2 the day before). */
export const searchSingleGroupGoods = (body: ListRequest) =>
  query<ListAnswer<GroupGoodsItem>>('/api/vov/vovGroupMaterial/searchSingleGroupGoods', body)

/** A message that was found in one of all groups. */
export interface GroupMessageHit {
  msgId: number | string
  roomId: number | string
  roomType?: number
  roomName?: string
  sourceMaterial?: SourceGroup['sourceMaterial']
  materialText?: string
  createTime?: string
}

/** queryParams: keyword. */
export const searchAllGroupMessages = (body: ListRequest) =>
  query<ListAnswer<GroupMessageHit>>('/api/vov/vovGroupMaterial/searchAllGroupMessages', body)

/** What a group is about, and how its messages are built. */
export const roomIntro = (body: { roomId: SourceGroup['id']; roomType?: number }) =>
  query<{ introTags?: string[]; introFormat?: string } | null>('/api/vov/sourceGroup/roomIntro', body)

/** One item of a material library. */
export interface MaterialLibraryItem {
  id: number | string
  createTime?: string | number
  /** 0 text, 1 picture or video. */
  contentType: number
  content?: string
}

type Cursor = string | number | null
/** Newest first. An older page is asked for by the last answer's cursor. */
export const getMaterialList = (body: { pageSize: number; materialId?: number; cursorTime?: Cursor; cursorId?: Cursor }) =>
  query<{ contents?: MaterialLibraryItem[]; nextCursorTime?: Cursor; nextCursorId?: Cursor } | null>('/api/material/getList', body)
