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

async function fetchFile(address: string): Promise<Blob> {
  // Many hosts let only those read a picture who ask for it. The cache may hold what a plain `<img>` was given.
  const answer = await fetch(address, { cache: 'reload' })
  if (!answer.ok) throw new Error('IMAGE_LOAD_FAIL')
  return answer.blob()
}

async function downloadFile(address: string, timeout: number): Promise<Blob> {
  const { status, path } = await download(address, { timeout })
  if (status !== 200 || !path) throw new Error('IMAGE_LOAD_FAIL')
  return (await fetch(toShownUrl(path))).blob()
}

/**
 * A picture on the web as a file that may be read, drawn and exported, whatever the page has shown before. Where its host lets no page
 * read it, the phone downloads it; a browser can't, and fails.
 */
export const readPicture = (address: string, timeout = POSTER_ASSET_TIMEOUT_MS): Promise<Blob> =>
  within(
    timeout,
    'DOWNLOAD_TIMEOUT',
    fetchFile(address).catch(() => downloadFile(address, timeout)),
  )

async function openFile(file: Blob): Promise<HTMLImageElement> {
  const address = URL.createObjectURL(file)
  return open(address).finally(() => URL.revokeObjectURL(address))
}

/** A picture that may be drawn and exported: see `readPicture`. */
export async function loadPicture(source: string, { timeout = POSTER_ASSET_TIMEOUT_MS, retries = 0 } = {}): Promise<HTMLImageElement> {
  const address = source.trim()
  if (!address) throw new Error('IMAGE_EMPTY')
  for (let attempt = 0; ; attempt++) {
    try {
      const opened = open(toShownUrl(address))
      const loaded = isRemote(address) ? opened.catch(async () => openFile(await readPicture(address, timeout))) : opened
      return await within(timeout, 'DOWNLOAD_TIMEOUT', loaded)
    } catch (error) {
      if (attempt >= retries) throw error
      await promiseTimeout(attempt ? 900 : 300)
    }
  }
}
