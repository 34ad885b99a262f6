import { preloadPictureSizes } from '@/components/picture/pictureSizes'
import { loadSanitizer } from '@/components/sanitizer'

export const isVideo = (url: string): boolean => /\.(mp4|mov|avi|webm|m3u8|flv|mkv|wmv|m4v)$/i.test(url)

/** The URL of a picture from the start of the video. The storage service creates it. */
export const snapshotOf = (video: string, width = 200): string =>
  `${video}?x-oss-process=video/snapshot,f_png,t_0,w_${width},h_0`

/**
 * Loads the pictures' sizes and the sanitizer for markup. Await it before rendering rows, because ones that
 * grow later move the list.
 */
export async function prepareRows(media: readonly (string | null | undefined)[] = []): Promise<void> {
  const pictures = media.filter((url): url is string => Boolean(url) && !isVideo(url!))
  await Promise.all([preloadPictureSizes([...new Set(pictures)]), loadSanitizer().catch(() => {})])
}
