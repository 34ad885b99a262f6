import { settings } from '@/base/settings'
import { box, type PosterNode, picture, renderPoster, row, text } from '@/common/poster'

/** Meituan goods, with the QR code of the user's own link to them. */
export interface MeituanPosterInfo {
  itemImg?: string
  itemTitle?: string
  brandLogoUrl?: string
  brandName?: string
  salesVolume?: string | number
  sellPrice?: string | number
  originalPrice?: string | number
  couponPrice?: string | number
  qrCodeUrl?: string
}

const background = (name: string) => `${settings.staticHost}/app/images/goods/${name}.png`
const red = '#FF2D35'
const grey = '#888888'

const prices = ({ sellPrice, originalPrice, couponPrice }: MeituanPosterInfo): PosterNode =>
  box({ width: 360, gap: 12 }, [
    row({ align: 'baseline' }, [
      text('到手价仅 ¥', { size: 28, bold: true, color: red }),
      text(sellPrice || 0, { size: 56, bold: true, color: red, lineHeight: 1.2 }),
    ]),
    text(`原价¥${originalPrice || 0}`, { size: 24, color: grey }),
    box({ width: 340, height: 160 }, [
      picture(background('poster_bg_2'), { at: { top: 0, left: 0 }, width: 340, height: 160, radius: 16 }),
      box({ at: { top: 0, right: 0, bottom: 0, left: 0 }, justify: 'center', align: 'center' }, [
        text('直降', { size: 28, color: '#fff' }),
        text(`${couponPrice || 0}元`, { size: 44, bold: true, color: '#fff', lineHeight: 1.2 }),
      ]),
    ]),
    text('*实际售价以下单为准', { size: 20, color: grey }),
  ])

export const meituanPoster = (info: MeituanPosterInfo): PosterNode =>
  box({ width: 750, height: 1334, radius: 30 }, [
    picture(background('poster_bg_1'), { at: { top: 0, left: 0 }, width: 750, height: 1334 }),
    box({ margin: [80, 30, 0, 30], radius: 20, background: '#fff' }, [
      // The part after the "@" would request a smaller picture.
      picture((info.itemImg ?? '').split('@')[0]!, { height: 720, radius: 20, required: true }),
      box({ padding: 20, gap: 20 }, [
        text(info.itemTitle, { size: 36, bold: 500, lines: 1 }),
        row({ gap: 12, align: 'center' }, [
          info.brandLogoUrl && picture(info.brandLogoUrl, { width: 40, height: 40, radius: 8 }),
          text(info.brandName, { size: 26, lines: 1, grow: true }),
          text(info.salesVolume, { size: 24, color: grey }),
        ]),
        box({ height: 1, border: { color: '#dddddd', dashed: true, below: true } }),
        row({ justify: 'between' }, [
          prices(info),
          box({ width: 232, gap: 12, align: 'center' }, [
            picture(info.qrCodeUrl ?? '', { width: 232, height: 232, required: true }),
            text('*长按二维码购买', { size: 22, color: grey }),
          ]),
        ]),
      ]),
    ]),
  ])

export const drawMeituanPoster = async (info: MeituanPosterInfo): Promise<string> =>
  (await renderPoster(meituanPoster(info))).path
