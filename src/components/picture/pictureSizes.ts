import { promiseTimeout } from '@vueuse/core'

const sizes = new Map<string, { width: number; height: number }>()
/** For an `<img>` that has its room before it has loaded. Nothing for one that took too long to tell. */
export const sizeOf = (url: string) => sizes.get(url)

/** A picture tells its size long before it has loaded. Waits for that, but no longer than so many ms. */
export async function learnSizes(urls: readonly string[], patience = 800): Promise<void> {
  let open = urls.filter((url) => !sizes.has(url)).map((url) => ({ url, image: Object.assign(new Image(), { src: url }) }))
  for (const end = Date.now() + patience; open.length && Date.now() < end; await promiseTimeout(30)) {
    open = open.filter(({ url, image: { naturalWidth: width, naturalHeight: height, complete } }) => {
      if (width) sizes.set(url, { width, height })
      return !width && !complete
    })
  }
}
