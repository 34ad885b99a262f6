import { isWebAddress, plainAddress } from '@/base/webAddress'
import { nav, toast } from '@/router'
import { openWebPage } from './openWebPage'

/** Some write a web address as it is behind that of the app's page: then all that follows belongs to it, also a query of its own. */
const withWholeAddress = (url: string): string =>
  url.replace(/(\/pages\/webview\/\w+\?url=)(https?:\/\/.*)/is, (_, page, address) => page + encodeURIComponent(address))

/** Opens what operators wrote as a link's `url`: a web page, or a page of the app. */
export async function openLink(url: string, title?: string): Promise<void> {
  const opened = await (isWebAddress(plainAddress(url)) ? openWebPage({ url, title }) : nav.open(withWholeAddress(url)))
  if (opened === 'failed') toast('链接无效')
}
