import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { post, query } from './client'
import type { GoodsList } from './goodsLists'
import type { ListReply, ListRequest } from './lists'
import { paths } from './paths'

/** Why a list or one of its goods is recommended. */
export interface ShareListReason {
  id: string
  type: 'text' | 'link'
  title: string
  /** A web address, or the command text of a platform. */
  url?: string
}

/** The fields that the user fills in. */
export interface ShareListTexts {
  listTitle?: string
  listDesc?: string
  cover?: string
  /** The owner's WeChat id and its QR code. */
  qrTitle?: string
  qrImage?: string
  reasons?: ShareListReason[]
  shareDefault?: boolean
}

/** A share list as the gateway sends it. */
export interface ShareListRecord extends ShareListTexts {
  shareListId?: number | string
  /** The same id. Requests that return several share lists use this name. */
  id?: number | string
  title?: string
  desc?: string
  goodsCount?: number
  /** The first goods of the list. Depending on the request, they are in one field or the other. */
  userShareListGoodsList?: ShareListGoodsRecord[]
  goods?: ShareListGoodsRecord[]
  updateTime?: string | number
  createTime?: string | number
  href?: string
  /** The owner's avatar and nickname. */
  avatar?: string
  nickname?: string
}

export interface ShareListGoodsReq {
  allianceType: string
  originGoodsId: string
  title: string
  storeName: string
  goodsUrl: string
  reasonContent: string
  image: string
  originalPrice: number
  couponId: string
  couponLink: string
  couponPrice: number
  realPrice: number
  salesVolume: number | string
  estimatedMoney: number
  showCoupon: boolean
  reasons: ShareListReason[]
}

/** Without a `shareListId`, a new list is created. */
export interface ShareListSaveRequest extends Required<ShareListTexts> {
  shareListGoodsReqDTOS: ShareListGoodsReq[]
  shareListId?: string
}

export const getMyShareListPage = (body: ListRequest) =>
  query<ListReply<ShareListRecord> & { total?: number }>(paths.getMyShareListPage, body)
export const getOfficialShareListPage = (body: ListRequest) =>
  query<ListReply<ShareListRecord>>(paths.getOfficialShareListPage, body)
export const getShareListDetail = (body: { shareListId: number | string }) =>
  query<ShareListRecord | null>(paths.getShareListDetail, body)

/** A goods item in a share list. */
export interface ShareListGoodsRecord extends GoodsItem {
  couponPrice?: Yuan
  estimatedMoney?: Yuan
  showCoupon?: boolean
  reasons?: ShareListReason[]
  reasonContent?: string
  /** The goods item's picture. `image` has the same value. */
  coverImage?: string
  /** The link or command of the list's owner, which readers of the list copy. */
  shareLink?: string
}

/** queryParams: shareListId. */
export const getShareListGoodsPage = (body: ListRequest) =>
  query<ListReply<ShareListGoodsRecord>>(paths.getShareListGoodsPage, body)

/** For a new list, it resolves with the id. */
export const saveShareList = (body: ShareListSaveRequest) =>
  post<number | string | null>(paths.saveShareList, body, { handlesNetworkError: true })
export const deleteShareList = (body: { shareListId: number | string }) =>
  post(paths.deleteShareList, body, { handlesNetworkError: true })

/** The user's favourite goods. queryParams: title. */
export const getCollectionPage = (body: ListRequest) => query<GoodsList>(paths.getCollectionPage, body)
