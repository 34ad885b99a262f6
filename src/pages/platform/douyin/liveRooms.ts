import type { InjectionKey } from 'vue'
import type { Yuan } from '@/base/goodsItem'
import { copyWithLink } from '@/common/clipboard/copyText'
import { openConverted } from '@/common/jumps/openConverted'
import { query } from '@/common/service/client'
import { paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import type { ListReply, ListRequest } from '@/common/service/lists'
import { whileLoading } from '@/common/taps/whileLoading'

export interface DouyinLiveGoods {
  id?: string | number
  product_id?: string
  product_title?: string
  item_pic?: string
  /** The price in the live room. */
  end_price?: Yuan
  /** The price outside the live room. */
  price?: Yuan
  /** The estimated rebate. */
  dymoney?: Yuan
}

/**
 * `buyin_id` and `product_id` have up to 19 digits. They must stay strings, because a number
 * would lose the last digits.
 */
export interface DouyinLiveRoom {
  id?: string | number
  /** The id from which the gateway creates the user's own link to the room. */
  buyin_id?: string
  author_name?: string
  author_pic?: string
  is_live?: number
  fans_num?: number | string
  product_category?: string[] | null
  goodsNum?: number | string
  douYinSelectedGoodsRespList?: DouyinLiveGoods[] | null
  /** The category in which the room was found. */
  categoryId?: string | number
}

/** A live room with the fields that only its own page shows. */
export interface DouyinLiveRoomDetail extends DouyinLiveRoom {
  gender?: 'female' | 'male'
  author_level?: number | string
  /** The average sales of one broadcast. */
  average_gmv?: number | string
}

export const queryDouYinCategoryList = () =>
  query<{ code: string | number; desc: string }[] | null>('/api/roz/douYin/queryDouYinCategoryList')
export const queryLiveStreamingList = (body: ListRequest) =>
  query<ListReply<DouyinLiveRoom> | null>('/api/roz/douYin/queryLiveStreamingList', body)
export const queryDouYinDetails = (body: { author_name?: string; category_id?: string }) =>
  query<DouyinLiveRoomDetail | null>('/api/roz/douYin/queryDouYinDetails', body)

/** Creates the user's own link to the room, or to one of the goods in it. */
function linkTo({ buyin_id = '' }: DouyinLiveRoom, goods?: DouyinLiveGoods) {
  const request = {
    param: buyin_id,
    allianceType: 'DOUYIN',
    paramType: paramTypes.liveRoom,
    productId: goods?.product_id,
  } as const
  return whileLoading(() => platformLinkConversion(request), '请求中...')
}

export async function openInRoom(room: DouyinLiveRoom, goods?: DouyinLiveGoods): Promise<void> {
  const { convertedUrl, schemeUrl } = (await linkTo(room, goods)).data
  // Without Douyin's app, the room opens as a web page, even if the response names a mini program.
  openConverted({ convertedUrl, schemeUrl })
}

export async function copyRoomCommand(room: DouyinLiveRoom): Promise<void> {
  const { data } = await linkTo(room)
  await copyWithLink(data.convertedCode, '已复制到剪切板')
}

/**
 * Provided by the page: draws the poster of a room and shows it with share options. Rejects with a
 * `HandledError` if there is no poster.
 */
export const CREATE_POSTER: InjectionKey<(room: DouyinLiveRoom) => Promise<void>> = Symbol('createPoster')
