import { isWebAddress, plainAddress } from '@/base/webAddress'
import { nav, toast } from '@/router'
import { openWebPage } from './openWebPage'

/**
 * Encodes the web address in a link such as "/pages/webview/index?url=https://…", because some operators don't.
 * Everything after "url=" belongs to the web address, including its query.
 */
const withWholeAddress = (url: string): string =>
  url.replace(
    /(\/pages\/webview\/\w+\?url=)(https?:\/\/.*)/is,
    (_, page, address) => page + encodeURIComponent(address),
  )

/** Opens a link that operators have entered. `url` can be a web address or a page of the app. */
export async function openLink(url: string, title?: string): Promise<void> {
  const opened = await (isWebAddress(plainAddress(url)) ? openWebPage({ url, title }) : nav.open(withWholeAddress(url)))
  if (opened === 'failed') toast('链接无效')
}
