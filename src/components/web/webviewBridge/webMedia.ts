import { isWebAddress } from '@/base/webAddress'
import type { ShareInfo } from '@/components/share/targets'
import { writePicture } from '@/platform/files'
import { isOwnSite } from '../webPageAddress'

export class RefusedMedia extends Error {
  override message = 'Web pages can only pass on addresses on the web'
}

/**
 * Returns the full URL of media that a web page refers to, also by a relative URL. Throws if it isn't on the web: web
 * pages mustn't access files of the phone, not even by the URLs under which the app itself shows them.
 */
export function webMedia(address: string, site: string): string {
  const media = URL.canParse(address, site) && new URL(address, site)
  if (!media || !isWebAddress(media.href) || isOwnSite(media) || media.pathname.includes('/_capacitor_'))
    throw new RefusedMedia()
  return media.href
}

/**
 * Resolves with the URL of a picture that a web page refers to. If it is a data URL, writes it to a file
 * and resolves with the path.
 */
export const webPicture = async (picture: string, site: string): Promise<string> =>
  /^data:image/i.test(picture) ? writePicture(picture) : webMedia(picture, site)

/**
 * Replaces the URL of a refused picture. No site has this name, so the share panel counts the picture as
 * one that failed to load.
 */
const refusedUrl = 'https://refused.invalid/'

export async function webShareInfo(info: ShareInfo, site: string): Promise<ShareInfo> {
  const { imageUrl, images, linkImage, videoUrl, href } = info
  return {
    ...info,
    href: href && webMedia(href, site),
    videoUrl: videoUrl && webMedia(videoUrl, site),
    imageUrl: imageUrl && (await webPicture(imageUrl, site)),
    linkImage: linkImage && (await webPicture(linkImage, site)),
    images:
      images &&
      (await Promise.all(images.filter(Boolean).map((picture) => webPicture(picture, site).catch(() => refusedUrl)))),
  }
}
