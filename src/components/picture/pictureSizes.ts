import { promiseTimeout } from '@vueuse/core'

const sizes = new Map<string, { width: number; height: number }>()
/**
 * Returns the picture's size, so that its `<img>` can reserve the space before it has loaded. Undefined if
 * `preloadPictureSizes` didn't get it in time.
 */
export const sizeOf = (url: string) => sizes.get(url)

/**
 * Waits until the sizes of the pictures are known, but at most `timeout` ms. A picture's size is known
 * long before it has loaded.
 */
export async function preloadPictureSizes(urls: readonly string[], timeout = 800): Promise<void> {
  const end = Date.now() + timeout
  let pending = urls
    .filter((url) => !sizes.has(url))
    .map((url) => ({ url, image: Object.assign(new Image(), { src: url }) }))
  while (pending.length && Date.now() < end) {
    for (const { url, image } of pending) {
      if (image.naturalWidth) sizes.set(url, { width: image.naturalWidth, height: image.naturalHeight })
    }
    // A picture that is complete without a size has failed to load.
    pending = pending.filter(({ url, image }) => !sizes.has(url) && !image.complete)
    await promiseTimeout(30)
  }
}
