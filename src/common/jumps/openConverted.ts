import type { LinkConversionResult } from '@/base/goodsItem'
import { convertedLink, type LinkChoice } from '@/common/service/convertLink'
import { openInPlatformApp } from './openInPlatformApp'

/**
 * Opens the user's own link in the platform's app. If that fails, it opens a mini program or a web page.
 * `convertedLink` says which `taobaoLink` to pass.
 */
export function openConverted(link: LinkConversionResult, choice?: LinkChoice): void {
  const { schemeUrl, appPath: path, appOriginId: id } = link
  void openInPlatformApp({ url: convertedLink(link, choice), schemeUrl, path, id })
}
