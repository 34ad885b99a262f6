import { promiseTimeout } from '@vueuse/core'
import { within } from '@/base/timeLimit'
import { saveImageToAlbum } from '@/platform/album'
import { compressImage, download, getFileSize, getImageInfo, renameFile, writePicture } from '@/platform/files'
import { showLoading, toast } from '@/router'

const isRemote = (source: string): boolean => /^https?:\/\//i.test(source)

/** The phone itself and its own network. IPv4 addresses come in their usual form from `URL`, whatever form they were written in. */
const privateHost = /^(localhost$|(127|0|10|192\.168|169\.254|172\.(1[6-9]|2\d|3[01]))\.|\[(::|f[cd]|fe80))/

/** Web pages choose what is shared, but may not have the phone read what only the phone can reach. */
function refusePrivateHosts(url: string): void {
  const address = isRemote(url) && URL.canParse(url) ? new URL(url) : undefined
  // In development pictures come from the developer's own machine, under one of its names.
  const isSample = import.meta.env.DEV && address?.port === location.port
  if (!address || (privateHost.test(address.hostname) && !isSample)) throw new Error('IMAGE_URL_BLOCKED')
}

async function downloaded(url: string, timeout: number): Promise<string> {
  const { status, path } = await within(timeout, 'DOWNLOAD_TIMEOUT', download(url, { timeout }))
  if (status !== 200 || !path) throw new Error(`The picture was answered with status ${status}`)
  return path
}

async function looked(url: string, timeout: number): Promise<string> {
  const { path } = await within(timeout, 'IMAGE_INFO_TIMEOUT', getImageInfo(url))
  if (!path) throw new Error('IMAGE_INFO_EMPTY')
  return path
}

/** In ms, for all tries of one picture: nobody waits longer. */
const patience = 10_000

/** A temporary file with the picture. */
export async function fetchShareImage(url: string, { timeout = 6000, retries = 2 } = {}): Promise<string> {
  refusePrivateHosts(url)
  const end = Date.now() + patience
  const left = () => Math.max(0, Math.min(timeout, end - Date.now()))
  for (let attempt = 0; ; attempt++) {
    try {
      return await downloaded(url, left()).catch(() => looked(url, left()))
    } catch (error) {
      if (attempt >= retries || !left()) throw error
      await promiseTimeout(attempt ? 900 : 300)
    }
  }
}

/** Pictures that come with the app lie in no file that another app could read. */
const writeOwnPicture = async (path: string): Promise<string> => writePicture(await (await fetch(path)).blob())

/** The picture as a file that can be handed over. */
export async function localShareImage(source: string): Promise<string> {
  if (isRemote(source)) return fetchShareImage(source)
  return source.startsWith('/') ? writeOwnPicture(source).catch(() => source) : source
}

let named = 0
/** Albums tell a picture by its extension, and an address may have none or any. */
async function properlyNamed(path: string): Promise<string> {
  try {
    const { type } = await getImageInfo(path)
    return await renameFile(path, `${Date.now()}${++named}.${!type || type === 'jpeg' ? 'jpg' : type}`)
  } catch {
    return path
  }
}

/** Answers the file, or null when it wasn't saved. */
async function saveLocalImageToAlbum(path: string): Promise<string | null> {
  try {
    await saveImageToAlbum(path)
    return path
  } catch (error) {
    console.warn('Not saved to the album:', path, error)
    return null
  }
}

async function downloadShareImageToAlbum(url: string): Promise<string | null> {
  try {
    return await saveLocalImageToAlbum(await properlyNamed(await fetchShareImage(url)))
  } catch (error) {
    console.warn('Not downloaded:', url, error)
    return null
  }
}

/** Saves the picture to the album and answers its file, or null. */
export const keepShareImage = async (source: string): Promise<string | null> =>
  isRemote(source) ? downloadShareImageToAlbum(source) : saveLocalImageToAlbum(await localShareImage(source))

/** Saves the pictures to the album and answers the files of those that succeeded; null when there are none, or when the user went back. */
export async function prepareShareImages(list: string[]): Promise<string[] | null> {
  const loading = showLoading('准备中...')
  try {
    const kept = await loading.until(Promise.all(list.map(keepShareImage)))
    const files = kept.filter((file) => file !== null)
    const failures = kept.length - files.length
    if (failures) toast(`${failures}张保存失败`)
    else if (!files.length) toast('图片准备失败')
    return files.length ? files : null
  } catch (reason) {
    if (loading.left) return null
    throw reason
  } finally {
    loading.hide()
  }
}

/** In bytes. */
const largestThumb = 16_384

async function compressed(file: string): Promise<string> {
  let smaller = file
  for (const quality of [80, 60, 40, 20]) {
    smaller = await compressImage(file, quality)
    if ((await getFileSize(smaller)) <= largestThumb) break
  }
  return smaller
}

/** The thumbnail of a web page, small enough for WeChat where that is possible in time. */
export async function compressThumb(image?: string): Promise<string | undefined> {
  if (!image) return undefined
  try {
    const file = await localShareImage(image)
    const size = await getFileSize(file).catch(() => -1)
    if (size >= 0 ? size <= largestThumb : !isRemote(image)) return file
    return await within(2000, 'The thumbnail takes too long', compressed(file)).catch(() => file)
  } catch {
    return image
  }
}
