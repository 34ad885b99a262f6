import type { InjectionKey } from 'vue'
import type { Yuan } from '@/base/goodsItem'
import { copyWithLink } from '@/common/clipboard/copyText'
import { openInPlatformApp } from '@/common/jumps/openInPlatformApp'
import { query } from '@/common/service/client'
import { paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import type { ListAnswer, ListRequest } from '@/common/service/lists'
import { whileLoading } from '@/common/taps/whileLoading'

export interface DouyinLiveGoods {
  id?: string | number
  product_id?: string
  product_title?: string
  item_pic?: string
  /** In the live room. */
  end_price?: Yuan
  /** Elsewhere. */
  price?: Yuan
  /** The estimated rebate. */
  dymoney?: Yuan
}

/** Ids have up to 19 digits: they stay texts, a number would lose the last ones. */
export interface DouyinLiveRoom {
  id?: string | number
  /** By which the room is promoted. */
  buyin_id?: string
  author_name?: string
  author_pic?: string
  is_live?: number
  fans_num?: number | string
  product_category?: string[] | null
  goodsNum?: number | string
  douYinSelectedGoodsRespList?: DouyinLiveGoods[] | null
  /** The live category in which it was found. */
  categoryId?: string | number
}

/** What only the room's own page shows. */
export interface DouyinLiveRoomDetail extends DouyinLiveRoom {
  gender?: 'female' | 'male'
  author_level?: number | string
  /** What it sells in one broadcast. */
  average_gmv?: number | string
}

export const queryDouYinCategoryList = () =>
  query<{ code: string | number; desc: string }[] | null>('/api/roz/douYin/queryDouYinCategoryList')
export const queryLiveStreamingList = (body: ListRequest) =>
  query<ListAnswer<DouyinLiveRoom> | null>('/api/roz/douYin/queryLiveStreamingList', body)
export const queryDouYinDetails = (body: { author_name?: string; category_id?: string }) =>
  query<DouyinLiveRoomDetail | null>('/api/roz/douYin/queryDouYinDetails', body)

/** The user's own link into the room, or there to one of its goods. */
const linkTo = ({ buyin_id = '' }: DouyinLiveRoom, goods?: DouyinLiveGoods) =>
  whileLoading(
    () =>
      platformLinkConversion({
        param: buyin_id,
        allianceType: 'DOUYIN',
        paramType: paramTypes.liveRoom,
        ...(goods && { productId: goods.product_id }),
      }),
    '请求中...',
  )

export async function openInRoom(room: DouyinLiveRoom, goods?: DouyinLiveGoods): Promise<void> {
  const { data } = await linkTo(room, goods)
  void openInPlatformApp({ url: data?.convertedUrl, schemeUrl: data?.schemeUrl })
}

export async function copyRoomCommand(room: DouyinLiveRoom): Promise<void> {
  const { data } = await linkTo(room)
  await copyWithLink(data?.convertedCode, '已复制到剪切板')
}

/** The page draws the poster of a room and shows it with the ways to share it. Rejects, with no `Error`, when there is none. */
export const createPosterKey: InjectionKey<(room: DouyinLiveRoom) => Promise<void>> = Symbol('createPoster')
