import { isWebAddress } from '@/base/webAddress'
import type { ShareInfo } from '@/components/share/targets'
import { writePicture } from '@/platform/files'
import { isOwnSite } from '../webPageAddress'

export class RefusedMedia extends Error {
  override message = 'A web page may only hand over what lies on the web'
}

/**
 * Web pages name media of the web, in full or as they lie on their own site; never a file of the phone, nor by the address under
 * which the app shows its files.
 */
export function webMedia(address: string, site: string): string {
  const media = URL.canParse(address, site) && new URL(address, site)
  if (!media || !isWebAddress(media.href) || isOwnSite(media) || media.pathname.includes('/_capacitor_')) throw new RefusedMedia()
  return media.href
}

/** A picture that a web page hands over by its address or as data, which becomes a file. */
export const webPicture = async (picture: string, site: string): Promise<string> =>
  /^data:image/i.test(picture) ? writePicture(picture) : webMedia(picture, site)

/** No site has this name. So whoever shares several pictures counts one that was refused among those that failed. */
const nowhere = 'https://refused.invalid/'

export async function webShareInfo(info: ShareInfo, site: string): Promise<ShareInfo> {
  const { imageUrl, images, linkImage, videoUrl, href } = info
  return {
    ...info,
    href: href && webMedia(href, site),
    videoUrl: videoUrl && webMedia(videoUrl, site),
    imageUrl: imageUrl && (await webPicture(imageUrl, site)),
    linkImage: linkImage && (await webPicture(linkImage, site)),
    images: images && (await Promise.all(images.filter(Boolean).map((picture) => webPicture(picture, site).catch(() => nowhere)))),
  }
}
