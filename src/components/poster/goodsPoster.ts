import type { GoodsItem } from '@/base/goodsItem'
import { platformInfo } from '@/base/platforms'
import type { SharePageInfo } from '@/base/sharePresets'
import { withTimeout } from '@/base/withTimeout'
import { box, type PosterNode, picture, qrCode, row, text } from '@/common/poster'
import { renderChecked } from '@/common/poster/checked'
import { loadPicture, POSTER_ASSET_TIMEOUT_MS } from '@/common/poster/pictures'
import { shortLinkOf } from '@/common/poster/shortLink'

/** The goods with their link for sharing, and the page to which the posters of some platforms lead instead. */
export type GoodsPosterInfo = GoodsItem & { pageInfo?: SharePageInfo }

const red = '#FD2B58'
const grey = '#888'

/** Returns a text with everything that the poster shows. Posters with the same key look the same. */
export const goodsPosterKey = (info: GoodsPosterInfo): string =>
  JSON.stringify([
    info.imageUrls?.filter(Boolean).slice(0, 3),
    info.qrCodeUrl,
    info.convertedUrl,
    info.pageInfo,
    info.allianceType,
    info.title,
    info.currentPrice,
    info.originalPrice,
    info.couponAmount,
  ])

/** Rejects if the picture takes too long to load, early enough for an alternative to load in its place. */
const loadPictureInTime = (address: string, retries: number): Promise<HTMLImageElement> =>
  withTimeout(loadPicture(address, { retries }), POSTER_ASSET_TIMEOUT_MS, 'DOWNLOAD_TIMEOUT')

async function loadPosterCover({ imageUrls }: GoodsPosterInfo): Promise<HTMLImageElement> {
  const covers = (imageUrls ?? []).filter(Boolean).slice(0, 3)
  if (!covers.length) throw new Error('POSTER_NO_IMAGE')
  for (const [index, cover] of covers.entries()) {
    try {
      return await loadPictureInTime(cover, index ? 1 : 2)
    } catch (error) {
      console.warn('[poster] 封面图加载失败，换下一张', error)
    }
  }
  throw new Error('POSTER_COVER_FAIL')
}

/** Resolves with the platform's own picture of a QR code, or with the link for a QR code that the app draws. */
async function loadPosterCode({
  allianceType,
  qrCodeUrl,
  convertedUrl,
  pageInfo,
}: GoodsPosterInfo): Promise<HTMLImageElement | string> {
  if (allianceType === 'DOUYIN' && qrCodeUrl) {
    try {
      return await loadPictureInTime(qrCodeUrl, 2)
    } catch (error) {
      console.warn('[poster] 抖音服务端二维码下载失败，降级前端菊花码', error)
    }
  }
  const link = allianceType === 'TAOBAO' || allianceType === 'XY' ? await shortLinkOf(pageInfo) : convertedUrl
  if (!link) throw new Error('POSTER_QRCODE_FAIL')
  return link
}

const codeSize = 240

function codeBox(code: HTMLImageElement | string, allianceType: string | undefined): PosterNode {
  if (typeof code !== 'string') {
    return box({ width: 280, height: 280, padding: 20 }, [
      picture(code, { height: codeSize, fit: 'contain', radius: 16 }),
    ])
  }
  const logo = platformInfo[allianceType ?? '']?.logo
  const isDouyin = allianceType === 'DOUYIN'
  return box({ width: 280, height: 280, padding: 20, radius: 16, background: ['#FF7454', '#FF0447'] }, [
    qrCode(code, { size: codeSize, radius: 16, border: 14, styled: isDouyin, logo: isDouyin ? logo : undefined }),
    !isDouyin &&
      logo &&
      box({ at: { top: 112, left: 112 }, width: 56, height: 56, radius: 28, padding: 6, background: '#fff' }, [
        picture(logo, { height: 44, radius: 22 }),
      ]),
  ])
}

const coupon = (amount: string | number): PosterNode =>
  row({ width: 290, height: 100, radius: 16, background: ['#FFEDF1', '#FFDCE4'], align: 'center' }, [
    row({ width: 214, justify: 'center', align: 'baseline', gap: 6 }, [
      text(amount, { size: String(amount).length > 4 ? 44 : 60, bold: true, color: red }),
      text('元', { size: 32, color: red }),
    ]),
    box({ at: { top: 0, right: 0, bottom: 0 }, width: 76, radius: [0, 16, 16, 0], background: ['#FF7454', '#FF0447'] }),
    text('优\n惠\n券', {
      at: { top: 8, right: 0 },
      width: 76,
      size: 24,
      lineHeight: 1.16,
      bold: 500,
      color: '#fff',
      align: 'center',
    }),
    // Two notches at the place where a paper coupon would be torn off.
    box({ at: { top: -10, right: 66 }, width: 20, height: 20, radius: 10, background: '#fff' }),
    box({ at: { bottom: -10, right: 66 }, width: 20, height: 20, radius: 10, background: '#fff' }),
  ])

const goodsPoster = (info: GoodsPosterInfo, cover: HTMLImageElement, code: HTMLImageElement | string): PosterNode => {
  const logo = platformInfo[info.allianceType ?? '']?.logo
  return box({ width: 750, height: 1334, padding: 30, justify: 'between', background: '#fff' }, [
    box({}, [
      picture(cover, { height: 680, radius: 20 }),
      row({ margin: [30, 0, 20, 0], gap: 8 }, [
        logo && picture(logo, { width: 40, height: 40, radius: 6, margin: [4, 0, 0, 0] }),
        text(info.title, { size: 32, bold: 500, lines: 2, grow: true }),
      ]),
      row(
        {
          justify: 'between',
          align: 'center',
          padding: [0, 0, 24, 0],
          border: { color: '#E5E5E5', dashed: true, below: true },
        },
        [
          box({ align: 'start' }, [
            row({ align: 'baseline', gap: 8 }, [
              text('券后价 ¥', { size: 28, color: red }),
              text(info.currentPrice, { size: 48, bold: true, color: red, lineHeight: 1.2 }),
            ]),
            Number(info.originalPrice) > 0 &&
              text(`原价¥${info.originalPrice}`, { size: 24, color: grey, margin: [10, 0, 0, 0] }),
          ]),
          Number(info.couponAmount) > 0 && coupon(info.couponAmount!),
        ],
      ),
    ]),
    row({ justify: 'end', gap: 20 }, [
      box({ align: 'end', margin: [84, 0, 0, 0] }, [
        text('精选全球特惠折扣', { size: 40, color: grey, margin: [0, 0, 20, 0] }),
        text('长按图片，扫描领取优惠券', { size: 24, color: grey }),
      ]),
      codeBox(code, info.allianceType),
    ]),
  ])
}

/**
 * Draws the poster. If that fails, it rejects with an error whose message `posterFailureText` turns
 * into a text for the user.
 */
export const drawGoodsPoster = (info: GoodsPosterInfo): Promise<string> =>
  renderChecked(async () => {
    const [cover, code] = await Promise.all([loadPosterCover(info), loadPosterCode(info)])
    return goodsPoster(info, cover, code)
  })
