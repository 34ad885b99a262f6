import { promiseTimeout } from '@vueuse/core'
import { within } from '@/base/timeLimit'
import { download, toShownUrl } from '@/platform/files'

/** In ms, for one attempt at one picture. */
export const POSTER_ASSET_TIMEOUT_MS = 6000

const isRemote = (address: string): boolean => /^https?:/i.test(address)

async function open(address: string): Promise<HTMLImageElement> {
  const picture = new Image()
  // Without this a picture from elsewhere may be drawn, but the poster could not be exported any more.
  if (isRemote(address)) picture.crossOrigin = 'anonymous'
  picture.src = address
  await picture.decode()
  return picture
}

async function openDownloaded(address: string, timeout: number): Promise<HTMLImageElement> {
  const { status, path } = await download(address, { timeout })
  if (status !== 200 || !path) throw new Error('IMAGE_LOAD_FAIL')
  return open(toShownUrl(path))
}

/**
 * A picture that may be drawn and exported. Where its host doesn't let pages read its pictures, the phone downloads it;
 * a browser can't, and fails.
 */
export async function loadPicture(source: string, { timeout = POSTER_ASSET_TIMEOUT_MS, retries = 0 } = {}): Promise<HTMLImageElement> {
  const address = source.trim()
  if (!address) throw new Error('IMAGE_EMPTY')
  for (let attempt = 0; ; attempt++) {
    try {
      const opened = open(toShownUrl(address))
      const loaded = isRemote(address) ? opened.catch(() => openDownloaded(address, timeout)) : opened
      return await within(timeout, 'DOWNLOAD_TIMEOUT', loaded)
    } catch (error) {
      if (attempt >= retries) throw error
      await promiseTimeout(attempt ? 900 : 300)
    }
  }
}
