import { promiseTimeout } from '@vueuse/core'
import { withTimeout } from '@/base/withTimeout'
import { download, toShownUrl } from '@/platform/files'

/** In ms, for one attempt to load one picture. */
export const POSTER_ASSET_TIMEOUT_MS = 6000

const isRemote = (address: string): boolean => /^https?:/i.test(address)

async function open(address: string): Promise<HTMLImageElement> {
  const picture = new Image()
  // Without this, a picture from another host could be drawn, but the canvas could no longer be exported.
  if (isRemote(address)) picture.crossOrigin = 'anonymous'
  picture.src = address
  await picture.decode()
  return picture
}

async function fetchFile(address: string): Promise<Blob> {
  // Many hosts send CORS headers only to requests that ask for them. The cache may contain a response without them,
  // from a plain `<img>`, so it isn't used.
  const reply = await fetch(address, { cache: 'reload' })
  if (!reply.ok) throw new Error('IMAGE_LOAD_FAIL')
  return reply.blob()
}

async function downloadFile(address: string, timeout: number): Promise<Blob> {
  const { status, path } = await download(address, { timeout })
  if (status !== 200 || !path) throw new Error('IMAGE_LOAD_FAIL')
  return (await fetch(toShownUrl(path))).blob()
}

/**
 * Loads a picture from the web as a file that can be read, drawn and exported, even if the page has shown it before. If
 * its host doesn't allow pages to read it, the phone downloads it. A browser can't do that, and this rejects.
 */
export const readPicture = (address: string, timeout = POSTER_ASSET_TIMEOUT_MS): Promise<Blob> =>
  withTimeout(
    fetchFile(address).catch(() => downloadFile(address, timeout)),
    timeout,
    'DOWNLOAD_TIMEOUT',
  )

async function openFile(file: Blob): Promise<HTMLImageElement> {
  const address = URL.createObjectURL(file)
  return open(address).finally(() => URL.revokeObjectURL(address))
}

/** Loads a picture that can be drawn and exported. See `readPicture`. */
export async function loadPicture(
  source: string,
  { timeout = POSTER_ASSET_TIMEOUT_MS, retries = 0 } = {},
): Promise<HTMLImageElement> {
  const address = source.trim()
  if (!address) throw new Error('IMAGE_EMPTY')
  for (let attempt = 0; ; attempt++) {
    try {
      const opened = open(toShownUrl(address))
      const loaded = isRemote(address)
        ? opened.catch(async () => openFile(await readPicture(address, timeout)))
        : opened
      return await withTimeout(loaded, timeout, 'DOWNLOAD_TIMEOUT')
    } catch (error) {
      if (attempt >= retries) throw error
      await promiseTimeout(attempt ? 900 : 300)
    }
  }
}
