import { isWebAddress, plainAddress } from '@/base/webAddress'
import { nav, toast } from '@/router'
import { openWebPage } from './openWebPage'

/** Opens what operators wrote as a link's `url`: a web page, or a page of the app. */
export async function openLink(url: string, title?: string): Promise<void> {
  const opened = await (isWebAddress(plainAddress(url)) ? openWebPage({ url, title }) : nav.open(url))
  if (opened === 'failed') toast('链接无效')
}
