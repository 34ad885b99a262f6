import { download } from '@/platform/files'
import { previewPictures } from '@/router'
import { saveMediaToAlbum } from './phone/album'

async function savePicture(url: string): Promise<void> {
  const file = /^https?:/i.test(url) ? await download(url).catch(() => undefined) : undefined
  await saveMediaToAlbum(file?.status === 200 ? file.path : url)
}

/**
 * Shows pictures over the page, starting at index `current`. A long press saves a picture to the
 * album and then calls `saved`.
 */
export const previewImages = (urls: readonly string[], current = 0, saved?: () => void): void =>
  previewPictures(urls, {
    start: current,
    menu: ['保存图片'],
    // If it fails, the user has already seen a toast.
    onMenu: (_, url) => void savePicture(url).then(saved, () => {}),
  })
