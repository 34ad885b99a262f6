import type { DouyinLiveRoomDetail } from '@/pages/platform/douyin/liveRooms'
import { chance } from './chance'
import { categories, searchGoods } from './goods'
import { avatarPicture } from './pictures'

const hosts = '小满 阿栗 木子 橙橙 老周 青禾 豆豆 南风 七月 可可 大米 一诺'.split(' ')

/** The categories with enough goods for live rooms, each with its number. */
export const liveCategories = categories
  .map((desc, place) => ({ code: String(place + 1), desc }))
  .filter(({ desc }) => searchGoods({ platform: 'DOUYIN', category: desc }).length > 3)

/** Douyin's live rooms: one for each host in each category. The last one in each category is over and sells nothing. */
export const liveRooms = liveCategories.flatMap(({ code, desc }) => {
  const goods = searchGoods({ platform: 'DOUYIN', category: desc })
  return hosts.map((host, place) => {
    const { whole, digits, in100 } = chance(`${host}${desc}`)
    const isOver = place === hosts.length - 1
    const sold = isOver
      ? []
      : Array.from({ length: whole(2, Math.min(8, goods.length)) }, (_, n) => goods[(place + n) % goods.length]!)
    return {
      id: `${code}${place}`,
      buyin_id: `70${digits(17)}`,
      author_name: `${host}的${desc}直播间`,
      author_pic: avatarPicture(`live${host}`),
      is_live: Number(!isOver && in100(80)),
      fans_num: whole(500, 3_000_000),
      product_category: [desc, ''],
      goodsNum: sold.length,
      douYinSelectedGoodsRespList: sold.map(
        ({ id, originGoodsId, title, image, currentPrice, originalPrice, cashbackAmount }) => ({
          id,
          product_id: originGoodsId,
          product_title: title,
          item_pic: image,
          end_price: currentPrice,
          price: originalPrice,
          dymoney: cashbackAmount,
        }),
      ),
      gender: in100(60) ? 'female' : 'male',
      author_level: whole(1, 6),
      average_gmv: whole(1, 50) * 10_000,
      categoryId: code,
    } satisfies DouyinLiveRoomDetail
  })
})
