import type { LinkConversionResult } from '@/base/goodsItem'
import { useVidozaroStore } from '@/store/modules/vidozaro'

/** The text that passes on a deal: what is known of it, then the user's link. Nothing without a link. */
export const dealText = (lines: (string | null | undefined)[], link?: string | null): string =>
  link ? [...lines.filter(Boolean), `👉${link}`].join('\n') : ''

/** The flash-buy red packet: people outside the app open it by a command text, which a page of ours shows them. */
export const opensByCommand = ({ originId }: { originId?: string | null }): boolean => originId === '13407'

/** A short link to the page with that text, once the activity is converted; nothing where the platform gave none. */
export async function commandPageLink(title: string | undefined, { extraData }: LinkConversionResult): Promise<string> {
  const { fullTaobaoWord, taobaoWord, h5Url } = extraData?.link ?? {}
  const url = fullTaobaoWord || taobaoWord || h5Url
  return url ? useVidozaroStore().setKzLinkUrl({ pages: '/pages/life/kz-tbsg', url, title }) : ''
}
