import type { LinkConversionResult } from '@/base/goodsItem'
import { useVidozaroStore } from '@/store/modules/vidozaro'

/** Returns the text for sharing a deal: the given lines, then the user's link. Empty if there is no link. */
export const dealText = (lines: (string | null | undefined)[], link?: string | null): string =>
  link ? [...lines.filter(Boolean), `👉${link}`].join('\n') : ''

/**
 * True for the flash-buy red packet. People outside the app need a command text to open it, and a page of the service's
 * website shows them that text.
 */
export const opensByCommand = ({ originId }: { originId?: string | null }): boolean => originId === '13407'

/**
 * Creates a short link to the page that shows the command text of a converted activity. Resolves with ''
 * if the platform sent none.
 */
export async function commandPageLink(title: string | undefined, { extraData }: LinkConversionResult): Promise<string> {
  const { fullTaobaoWord, taobaoWord, h5Url } = extraData?.link ?? {}
  const url = fullTaobaoWord || taobaoWord || h5Url
  return url ? useVidozaroStore().setKzLinkUrl({ pages: '/pages/life/kz-tbsg', url, title }) : ''
}
