import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { post, query } from './client'
import type { GoodsList } from './goodsLists'
import type { ListAnswer, ListRequest } from './lists'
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

/** A list as the gateway sends it. */
export interface ShareListRecord extends ShareListTexts {
  shareListId?: number | string
  /** The same id, under the name that lists of lists use. */
  id?: number | string
  title?: string
  desc?: string
  goodsCount?: number
  /** The first goods, under either name. */
  userShareListGoodsList?: ShareListGoodsRecord[]
  goods?: ShareListGoodsRecord[]
  updateTime?: string | number
  createTime?: string | number
  href?: string
  /** The owner. */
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

/** Without an id a new list is made. */
export interface ShareListSaveRequest extends Required<ShareListTexts> {
  shareListGoodsReqDTOS: ShareListGoodsReq[]
  shareListId?: string
}

export const getMyShareListPage = (body: ListRequest) =>
  query<ListAnswer<ShareListRecord> & { total?: number }>(paths.getMyShareListPage, body)
export const getOfficialShareListPage = (body: ListRequest) => query<ListAnswer<ShareListRecord>>(paths.getOfficialShareListPage, body)
export const getShareListDetail = (body: { shareListId: number | string }) => query<ShareListRecord | null>(paths.getShareListDetail, body)

/** A goods item as a list holds it. */
export interface ShareListGoodsRecord extends GoodsItem {
  couponPrice?: Yuan
  estimatedMoney?: Yuan
  showCoupon?: boolean
  reasons?: ShareListReason[]
  reasonContent?: string
  /** The cover; `image` holds the same. */
  coverImage?: string
  /** The link or command of the list's owner, to be copied by its readers. */
  shareLink?: string
}

/** queryParams: shareListId. */
export const getShareListGoodsPage = (body: ListRequest) => query<ListAnswer<ShareListGoodsRecord>>(paths.getShareListGoodsPage, body)

/** Answers a new list's id. */
export const saveShareList = (body: ShareListSaveRequest) => post<number | string | null>(paths.saveShareList, body, { isLossTold: true })
export const deleteShareList = (body: { shareListId: number | string }) => post(paths.deleteShareList, body, { isLossTold: true })

/** The user's favourite goods; queryParams: title. */
export const getCollectionPage = (body: ListRequest) => query<GoodsList>(paths.getCollectionPage, body)
