import dayjs from 'dayjs'
import { asSent, countText } from '@/base/numbers'
import { box, type PosterNode, picture, qrCode, renderPoster, row, text } from '@/common/poster'
import { shortLinkOf } from '@/common/poster/shortLink'
import { isOn } from '@/common/settings/remoteSetting'
import type { DouyinLiveGoods, DouyinLiveRoom } from './liveRooms'

const author = ({ author_pic, author_name, is_live, fans_num }: DouyinLiveRoom): PosterNode =>
  row({ gap: 20, padding: [0, 10] }, [
    box({ width: 140, height: 160 }, [
      picture(author_pic ?? '', { at: { top: 0, left: 0 }, width: 140, height: 140, radius: 70 }),
      isOn(is_live) &&
        picture('/static/images/platform/dy/live.png', { at: { top: 122, left: 11 }, width: 118, height: 36 }),
    ]),
    box({ grow: true, gap: 8, padding: [16, 0, 0, 0] }, [
      text(author_name, { size: 32, bold: 500, lines: 2 }),
      text(`${countText(fans_num, 2)}人在线围观`, { size: 26, color: '#888' }),
    ]),
    picture('/static/images/platform/dy/dyds.png', { width: 192, height: 44, margin: [20, 0, 0, 0] }),
  ])

const goodsRow = ({ item_pic, product_title, end_price }: DouyinLiveGoods): PosterNode =>
  row({ gap: 20 }, [
    picture(item_pic ?? '', { width: 200, height: 200, radius: 20 }),
    box({ grow: true, justify: 'between' }, [
      row({ gap: 8 }, [
        picture('/static/images/common/logo_dy.png', { width: 24, height: 24, margin: [8, 0, 0, 0] }),
        text(product_title, { size: 28, bold: 500, lines: 2, grow: true }),
      ]),
      row({ align: 'baseline' }, [
        text('直播间价', { size: 24, color: '#888', margin: [0, 8, 0, 0] }),
        text('¥', { size: 28, color: '#ff0000' }),
        text(asSent(end_price), { size: 40, bold: true, color: '#ff0000' }),
      ]),
    ]),
  ])

const code = ({ author_name }: DouyinLiveRoom, link: string): PosterNode =>
  row({ background: '#fff', radius: 20, padding: 24, gap: 20, align: 'center' }, [
    box({ grow: true, gap: 14, align: 'start' }, [
      text(`我发现了${author_name ?? ''}商品清单`, { size: 28, bold: 500, lines: 2 }),
      text('推荐给你！直播间购物更优惠！', { size: 26, color: '#888' }),
      row({ background: '#FFEDEF', radius: 26, padding: [8, 20], gap: 8, align: 'center' }, [
        picture('/static/images/common/fingerprint.png', { width: 36, height: 36 }),
        text('长按识别二维码', { size: 24, color: '#FF2063' }),
      ]),
    ]),
    qrCode(link, { size: 176, border: 10 }),
  ])

export function roomPoster(room: DouyinLiveRoom, link: string): PosterNode {
  const goods = room.douYinSelectedGoodsRespList ?? []
  return box({ width: 750, background: '#F5F5F5', padding: [60, 20, 40, 20], gap: 24 }, [
    author(room),
    row({ gap: 12, align: 'center', padding: [0, 10] }, [
      picture('/static/images/icon/calendar_2.png', { width: 32, height: 32 }),
      text(`${dayjs().format('MM月DD日')}直播清单`, { size: 28 }),
    ]),
    box({ background: '#fff', radius: 20, padding: 24, gap: 30 }, [
      row({ gap: 16, align: 'baseline' }, [
        text('直播商品', { size: 32, bold: 500 }),
        text(`实时共${room.goodsNum ?? goods.length}款好货`, { size: 24, color: '#888' }),
      ]),
      ...goods.slice(0, 3).map(goodsRow),
    ]),
    code(room, link),
  ])
}

/** Draws the poster of a live room. Its QR code opens the room's page outside the app. */
export async function drawRoomPoster(room: DouyinLiveRoom): Promise<string> {
  const link = await shortLinkOf({
    pages: '/pages/platform/dy-store',
    name: room.author_name,
    categoryId: room.categoryId,
  })
  return (await renderPoster(roomPoster(room, link))).path
}
