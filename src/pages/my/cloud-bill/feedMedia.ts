import { learnSizes } from '@/components/picture/pictureSizes'
import { loadSanitizer } from '@/components/sanitizer'

export const isVideo = (url: string): boolean => /\.(mp4|mov|avi|webm|m3u8|flv|mkv|wmv|m4v)$/i.test(url)

/** The storage service's picture of a video's beginning. */
export const snapshotOf = (video: string): string => `${video}?x-oss-process=video/snapshot,f_png,t_0,w_200,h_0`

/** To be awaited before rows with these pictures and with texts from outside are drawn: one that grows later would move the reader. */
export async function prepareRows(media: readonly (string | null | undefined)[] = []): Promise<void> {
  const pictures = media.filter((url): url is string => Boolean(url) && !isVideo(url!))
  await Promise.all([learnSizes([...new Set(pictures)]), loadSanitizer().catch(() => {})])
}
