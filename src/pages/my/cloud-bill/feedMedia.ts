import { promiseTimeout } from '@vueuse/core'
import { loadSanitizer } from '@/components/sanitizer'

export const isVideo = (url: string): boolean => /\.(mp4|mov|avi|webm|m3u8|flv|mkv|wmv|m4v)$/i.test(url)

/** The storage service's picture of a video's beginning. */
export const snapshotOf = (video: string): string => `${video}?x-oss-process=video/snapshot,f_png,t_0,w_200,h_0`

const sizes = new Map<string, { width: number; height: number }>()
/** For an `<img>` that has its room before it has loaded. Nothing for one that took too long to tell. */
export const sizeOf = (url: string) => sizes.get(url)

/** A picture tells its size long before it has loaded. Waits for that, but no longer than so many ms. */
async function learnSizes(urls: readonly string[], patience = 800): Promise<void> {
  let open = urls.filter((url) => !sizes.has(url)).map((url) => ({ url, image: Object.assign(new Image(), { src: url }) }))
  for (const end = Date.now() + patience; open.length && Date.now() < end; await promiseTimeout(30)) {
    open = open.filter(({ url, image: { naturalWidth: width, naturalHeight: height, complete } }) => {
      if (width) sizes.set(url, { width, height })
      return !width && !complete
    })
  }
}

/** To be awaited before rows with these pictures and with texts from outside are drawn: one that grows later would move the reader. */
export async function prepareRows(media: readonly (string | null | undefined)[] = []): Promise<void> {
  const pictures = media.filter((url): url is string => Boolean(url) && !isVideo(url!))
  await Promise.all([learnSizes([...new Set(pictures)]), loadSanitizer().catch(() => {})])
}
