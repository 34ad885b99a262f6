import type { LinkConversionResult } from '@/base/goodsItem'
import { type SharePageInfo, type SharePosterPreset, tongchengSharePreset } from '@/base/sharePresets'
import { commandPageLink, dealText, opensByCommand } from '@/common/goods/dealLinks'
import type { AllianceActivity } from '@/common/service/allianceActivity'
import { useVidozaroStore } from '@/store/modules/vidozaro'

export interface ActivityCard extends AllianceActivity {
  /** The logo and name of the ride service, which show above a card of the type `ride`. */
  logo?: string
  name?: string
}

/** Which page shows the cards: Meituan takeout, the first tab of Ele.me, its other tabs, and so on. */
export const cardTypes = {
  takeout: 0,
  flashBuy: 1,
  flashBuyMore: 2,
  fliggy: 3,
  ride: 4,
  hotel: 5,
  landing: 6,
  voucher: 7,
  tongcheng: 8,
} as const
export type CardType = (typeof cardTypes)[keyof typeof cardTypes]

type CopiedField = 'convertedCode' | 'convertedUrl' | 'text'
export type CardAction = 'open' | 'openMiniProgram' | 'poster' | 'shareText' | 'copyTongcheng' | CopiedField
export type CardButton = readonly [text: string, action: CardAction]

/** Returns a card's buttons from left to right. `source` is the landing page's preset. */
export function cardButtons(card: ActivityCard, type: CardType, source = ''): CardButton[] {
  const enter: CardButton = ['前往会场', 'open']
  const poster: CardButton = ['分享海报', 'poster']
  const readyPoster = card.posterUrl ? [poster] : []
  const buttons: Record<CardType, CardButton[]> = {
    [cardTypes.takeout]: [...readyPoster, ['分享赚收益', 'shareText'], ['去会场', 'open']],
    [cardTypes.flashBuy]: [
      poster,
      opensByCommand(card) ? ['分享链接', 'convertedUrl'] : ['分享淘口令', 'convertedCode'],
      enter,
    ],
    [cardTypes.flashBuyMore]: [poster, ['分享链接', 'convertedUrl'], enter],
    [cardTypes.fliggy]: [['分享口令', 'convertedCode'], enter],
    [cardTypes.ride]: [
      ['分享赚佣金', 'poster'],
      ['领券打车', 'openMiniProgram'],
    ],
    [cardTypes.hotel]: [...readyPoster, ['分享链接', 'convertedUrl'], enter],
    [cardTypes.landing]: [
      source === 'fzlx' ? ['复制口令', 'convertedCode'] : ['复制文案', 'text'],
      enter,
      ...(card.allianceType === 'MEITUAN' ? readyPoster : []),
    ],
    [cardTypes.voucher]: [
      ['分享赚收益', 'shareText'],
      ['领券购买', 'open'],
    ],
    [cardTypes.tongcheng]: [['复制链接', 'copyTongcheng'], enter],
  }
  return buttons[type]
}

/** The text that a button copies, once the activity has been converted into the user's own link. */
export async function copiedText(field: CopiedField, card: ActivityCard, link: LinkConversionResult): Promise<string> {
  if (opensByCommand(card)) return commandPageLink(card.title, link)
  const { convertedCode = '', convertedUrl = '' } = link
  if (field === 'convertedCode') return convertedCode || convertedUrl
  if (field === 'convertedUrl') return convertedUrl || convertedCode
  // A card without a description leaves its line empty.
  return dealText([`${card.title ?? ''}\n${card.description ?? ''}`], convertedUrl)
}

export async function tongchengText({ activityH5Url }: ActivityCard): Promise<string> {
  if (!activityH5Url) return ''
  const link = await useVidozaroStore().setKzLinkUrl({ pages: '/pages/life/kz', title: '同程出行', url: activityH5Url })
  return dealText([tongchengSharePreset.title, tongchengSharePreset.summary], link)
}

const posterPageTitles: Partial<Record<CardType, string>> = {
  [cardTypes.takeout]: '美团外卖',
  [cardTypes.hotel]: '美团酒店',
}

/**
 * The page that a drawn poster opens. It shows the link, or the platform's own QR code if the link is no web address.
 */
function posterPage(
  card: ActivityCard,
  type: CardType,
  { convertedUrl = '', qrCodeUrl }: LinkConversionResult,
): SharePageInfo {
  const title = posterPageTitles[type] ?? card.title
  if (convertedUrl.startsWith('http')) return { pages: '/pages/life/kz', url: convertedUrl, title }
  const coverImage = card.posterUrl || card.coverImage
  return { pages: '/pages/life/hb', coverImage, qrcodeImage: qrCodeUrl, color: 'transparent', title }
}

/** The poster that the app draws for an activity if the platform provides none. */
export const drawnPoster = (card: ActivityCard, type: CardType, link: LinkConversionResult): SharePosterPreset => ({
  title: card.title ?? '',
  summary: card.description ?? '',
  href: '',
  posterBg: card.posterUrl || card.coverImage || '',
  linkImage: '/static/images/common/logo_mt.png',
  color: '#fff',
  bgColor: 'transparent',
  pageInfo: posterPage(card, type, link),
})

/** The poster that a platform provides, with the texts and the link for sharing it. */
export const platformPoster = (
  card: ActivityCard,
  type: CardType,
  { convertedUrl, wxPosterUrl, posterUrl }: LinkConversionResult,
) => ({
  title: card.title,
  summary: card.description,
  href: convertedUrl,
  imageUrl: type === cardTypes.ride ? wxPosterUrl : wxPosterUrl || posterUrl,
  linkImage: card.logo,
})
