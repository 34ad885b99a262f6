import { HandledError } from '@/base/handledError'
import { saveImageToAlbum as saveImage, saveVideoToAlbum as saveVideo } from '@/platform/album'
import { download, getImageInfo, renameFile as renameLocalFile } from '@/platform/files'
import { toast } from '@/router'

export { renameLocalFile }

/** Matches a video's file extension anywhere in an address, but not ".avif", which is a picture. */
const videoExtension = /\.(mp4|mov|avi(?!f)|wmv|flv|mkv|webm|m4v|3gp)/i

/**
 * Runs one save and shows a toast with the outcome. Without `showToasts`, only a failure shows one.
 * Rejects with a `HandledError`.
 */
async function withToast(showToasts: boolean, save: () => Promise<unknown>): Promise<void> {
  try {
    await save()
  } catch (error) {
    toast('保存失败')
    throw new HandledError((error as Error).message, { cause: error })
  }
  if (showToasts) toast('保存到相册成功')
}

async function downloadFile(url: string): Promise<string> {
  const { status, path } = await download(url)
  if (status !== 200) throw new Error(`The download failed with status ${status}`)
  return path
}

export const saveVideoToAlbum = (url: string, showToasts = true): Promise<void> =>
  withToast(showToasts, async () => saveVideo(await downloadFile(url)))

export const saveImageFileToAlbum = (path: string, showToasts = true): Promise<void> =>
  withToast(showToasts, () => saveImage(path))

/** Downloads the picture and gives it a proper file name first, because some albums only accept such files. */
export const saveImageByDownload = (url: string, showToasts = true): Promise<void> =>
  withToast(showToasts, async () => {
    const file = await downloadFile(url)
    const { type } = await getImageInfo(file)
    const name = `${Date.now()}${Math.ceil(Math.random() * 1000)}`
    const extension = !type || type === 'jpeg' ? 'jpg' : type
    await saveImage(await renameLocalFile(file, `${name}.${extension}`))
  })

/**
 * Saves a picture or video to the album, given by its URL or local path. Rejects with a
 * `HandledError` if it can't be saved.
 */
export async function saveMediaToAlbum(source: string, showToasts = true): Promise<void> {
  if (videoExtension.test(source)) return saveVideoToAlbum(source, showToasts)
  let file: string
  try {
    file = (await getImageInfo(source)).path
  } catch (error) {
    if (showToasts) toast('保存失败')
    throw new HandledError((error as Error).message, { cause: error })
  }
  try {
    await saveImage(file)
  } catch {
    return saveImageByDownload(source, showToasts)
  }
  if (showToasts) toast('保存到相册成功')
}

export interface BatchResult {
  successCount: number
  failCount: number
  failedUrls: string[]
}

/**
 * Saves pictures and videos one after the other, without a toast for each success. Rejects only if
 * none of them could be saved.
 */
export async function batchSaveMediaToAlbum(urls?: readonly string[] | null): Promise<BatchResult> {
  const failedUrls: string[] = []
  let successCount = 0
  for (const url of urls ?? []) {
    try {
      if (!url) throw new Error('No address')
      await saveMediaToAlbum(url, false)
      successCount++
    } catch (error) {
      console.warn('Not saved to the album:', url, error)
      failedUrls.push(url)
    }
  }
  if (failedUrls.length && !successCount) {
    toast('保存失败')
    throw new HandledError('batch save failed')
  }
  return { successCount, failCount: failedUrls.length, failedUrls }
}
