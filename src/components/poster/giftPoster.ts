import { platformInfo } from '@/base/platforms'
import type { SharePageInfo } from '@/base/sharePresets'
import { box, type PosterNode, picture, qrCode, renderPoster, row, text } from '@/common/poster'
import { shortLinkOf } from '@/common/poster/shortLink'

/** Goods with gift money for each buyer. */
export interface GiftPosterInfo {
  goodsImg?: string | null
  goodsName?: string | null
  allianceType?: string | null
  couponPrice?: string | number | null
  originalPrice?: string | number | null
  couponAmount?: string | number | null
  /** The gift money for each buyer. */
  perAmount?: string | number | null
  pageInfo?: SharePageInfo
}

const red = '#FD2B58'

const tag = (
  before: string,
  amount: string | number | null | undefined,
  color: string,
  background: string,
  line: string,
): PosterNode =>
  row({ height: 44, radius: 8, padding: [0, 14], align: 'center', gap: 4, background, border: { color: line } }, [
    text(before, { size: 24, color }),
    text(amount, { size: 28, bold: true, color }),
    text('元', { size: 24, color }),
  ])

const giftPoster = (info: GiftPosterInfo, link: string): PosterNode => {
  const logo = platformInfo[info.allianceType ?? '']?.logo
  return box({ width: 750, height: 1334, background: '#fff' }, [
    picture(info.goodsImg ?? '', { height: 750, required: !!info.goodsImg }),
    box({ at: { top: 720, left: 0, right: 0, bottom: 0 }, radius: [30, 30, 0, 0], background: '#fff' }, [
      row({ padding: [20, 30], align: 'baseline' }, [
        text('券后', { size: 28, color: red }),
        text('¥', { size: 32, bold: true, color: red, margin: [0, 8, 0, 4] }),
        text(info.couponPrice, { size: 52, bold: true, color: red, lineHeight: 1.2 }),
        Number(info.originalPrice) > 0 &&
          text(`原价¥${info.originalPrice}`, { size: 24, color: '#888', margin: [0, 0, 0, 10] }),
      ]),
      row({ padding: [0, 30], margin: [0, 0, 20, 0], gap: 8 }, [
        logo && picture(logo, { width: 40, height: 40, radius: 6, margin: [4, 0, 0, 0] }),
        text(info.goodsName, { size: 32, bold: 500, lines: 2, grow: true }),
      ]),
      row({ padding: [0, 30], gap: 10 }, [
        Number(info.couponAmount) > 0 && tag('券', info.couponAmount, red, '#FFF4F6', '#FFE6E9'),
        Number(info.perAmount) > 0 && tag('红包', info.perAmount, '#fff', '#FE0137', '#FE0137'),
      ]),
      box({ at: { left: 30, right: 30, bottom: 40 }, height: 180, radius: 20, background: ['#FF7454', '#FF0447'] }, [
        text('领券购买，再得红包', { at: { left: 36, top: 42 }, size: 40, bold: true, color: '#fff' }),
        text('长按识别二维码', { at: { left: 36, top: 102 }, size: 26, color: '#FFE6E9' }),
        qrCode(link, { at: { top: 20, right: 20 }, size: 140, border: 7, radius: 8 }),
      ]),
    ]),
  ])
}

export const drawGiftPoster = async (info: GiftPosterInfo): Promise<string> =>
  (await renderPoster(giftPoster(info, await shortLinkOf(info.pageInfo)))).path
