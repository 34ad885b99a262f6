import { countText } from '@/base/numbers'
import { platformInfo } from '@/base/platforms'
import { settings } from '@/base/settings'
import { withTimeout } from '@/base/withTimeout'
import { box, type PosterNode, picture, qrCode, renderPoster, row, text } from '@/common/poster'
import { loadPicture } from '@/common/poster/pictures'
import { shortLinkOf } from '@/common/poster/shortLink'
import type { ShareList, ShareListGoods } from '@/store/modules/shareList'
import { shareListGoodsPrice } from './shareListRecords'

const shareListPosterBgUrl = `${settings.staticHost}/app/images/my/goods_hb_bg3.png`
const grey = '#888'

/**
 * Resolves with undefined if the picture can't be loaded. The poster is then drawn without it, because
 * it is still worth sharing.
 */
const loadOptionalPicture = (url: string): Promise<HTMLImageElement | undefined> =>
  loadPicture(url).catch(() => undefined)

function goodsRow(goods: ShareListGoods, cover?: HTMLImageElement): PosterNode {
  const logo = platformInfo[goods.allianceType]?.logo
  return row({ padding: 10, gap: 16, radius: 20, background: '#fff' }, [
    box({ width: 120, height: 120, radius: 20, background: '#f3f4f6' }, [
      cover && picture(cover, { height: 120, fit: 'cover' }),
    ]),
    box({ grow: true, height: 120, justify: 'between' }, [
      row({ gap: 6, align: 'center' }, [
        logo && picture(logo, { width: 24, height: 24, radius: 4 }),
        text(goods.title, { size: 20, lines: 1, grow: true }),
      ]),
      row({ gap: 10, align: 'baseline' }, [
        text(`¥${shareListGoodsPrice(goods)}`, { size: 24, bold: true, color: '#FF2D35' }),
        Number(goods.originalPrice) > Number(shareListGoodsPrice(goods)) &&
          text(`¥${goods.originalPrice}`, { size: 18, color: grey, strike: true }),
      ]),
      row({ gap: 6, align: 'center' }, [
        goods.storeName && picture('/static/images/icon/store.png', { width: 18, height: 18 }),
        text(goods.storeName, { size: 16, color: grey, lines: 1, grow: true }),
        text(`已售 ${countText(goods.salesVolume, 1)}`, { size: 16, color: grey }),
      ]),
    ]),
  ])
}

const poster = (list: ShareList, rows: PosterNode[], link: string, background?: HTMLImageElement): PosterNode =>
  box({ width: 506, height: 900, radius: 30, background: ['#FF5A8D', '#FF3B79'] }, [
    background && picture(background, { at: { top: 0, right: 0, bottom: 0, left: 0 }, fit: 'cover' }),
    box({ padding: [40, 24, 0, 24] }, [
      text(list.listTitle, { size: 32, bold: true, color: '#fff', lines: 1, align: 'center' }),
      list.listDesc &&
        text(list.listDesc, { size: 28, color: '#fff', lines: 1, align: 'center', margin: [10, 0, 0, 0] }),
      box({ gap: 20, margin: [20, 0, 0, 0] }, rows),
    ]),
    box({ at: { bottom: 30, left: 172 }, width: 162, height: 162, padding: 10, radius: 20, background: '#fff' }, [
      qrCode(link, { size: 142 }),
    ]),
  ])

async function draw(list: ShareList) {
  const goods = list.goods.slice(0, 3)
  const [href, background, ...covers] = await Promise.all([
    shortLinkOf({ pages: `/pages/my/goods/share-detail?id=${list.shareListId}` }),
    loadOptionalPicture(shareListPosterBgUrl),
    ...goods.map(({ image }) => loadOptionalPicture(image)),
  ])
  const rows = goods.map((item, index) => goodsRow(item, covers[index]))
  return { href, path: (await renderPoster(poster(list, rows, href, background))).path }
}

/**
 * Creates the link for the list's readers, and a poster with its QR code and the first three goods.
 * Rejects after 15 seconds.
 */
export const drawListPoster = (list: ShareList) => withTimeout(draw(list), 15_000, 'LIST_POSTER_TIMEOUT')
