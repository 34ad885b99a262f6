import { download } from '@/platform/files'
import { previewPictures } from '@/router'
import { saveMediaToAlbum } from './phone/album'

async function savePicture(url: string): Promise<void> {
  const file = /^https?:/i.test(url) ? await download(url).catch(() => undefined) : undefined
  await saveMediaToAlbum(file?.status === 200 ? file.path : url)
}

/** Shows pictures over the page, from the one at `current` on. A long press saves one; `saved` is called once it is in the album. */
export const previewImages = (urls: readonly string[], current = 0, saved?: () => void): void =>
  previewPictures(urls, {
    start: current,
    menu: ['保存图片'],
    // a failure has shown its toast
    onMenu: (_, url) => void savePicture(url).then(saved, () => {}),
  })
