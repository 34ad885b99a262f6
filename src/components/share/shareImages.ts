import { promiseTimeout } from '@vueuse/core'
import { withTimeout } from '@/base/withTimeout'
import { saveImageToAlbum } from '@/platform/album'
import { compressImage, download, getFileSize, getImageInfo, renameFile, writePicture } from '@/platform/files'
import { showLoading, toast } from '@/router'

const isRemote = (source: string): boolean => /^https?:\/\//i.test(source)

/**
 * Matches the hosts of the phone itself and of its local network. `URL` has already converted all IPv4
 * addresses to their usual form.
 */
const privateHost = /^(localhost$|(127|0|10|192\.168|169\.254|172\.(1[6-9]|2\d|3[01]))\.|\[(::|f[cd]|fe80))/

/**
 * Throws for addresses that only the phone can reach. Web pages choose what is shared, and mustn't get at data there.
 */
function refusePrivateHosts(url: string): void {
  const address = isRemote(url) && URL.canParse(url) ? new URL(url) : undefined
  // In development, pictures come from the developer's own machine. It has several names, so only the port is compared.
  const isSample = import.meta.env.DEV && address?.port === location.port
  if (!address || (privateHost.test(address.hostname) && !isSample)) throw new Error('IMAGE_URL_BLOCKED')
}

async function downloadFile(url: string, timeout: number): Promise<string> {
  const { status, path } = await withTimeout(download(url, { timeout }), timeout)
  if (status !== 200 || !path) throw new Error(`The download of the picture failed with status ${status}`)
  return path
}

async function downloadByImageInfo(url: string, timeout: number): Promise<string> {
  const { path } = await withTimeout(getImageInfo(url), timeout)
  if (!path) throw new Error('IMAGE_INFO_EMPTY')
  return path
}

/** The longest time in ms that the user waits for one picture, including all retries. */
const totalTimeout = 10_000

/** Downloads the picture and resolves with the path of a temporary file. */
export async function fetchShareImage(url: string, { timeout = 6000, retries = 2 } = {}): Promise<string> {
  refusePrivateHosts(url)
  const end = Date.now() + totalTimeout
  const timeLeft = () => Math.max(0, Math.min(timeout, end - Date.now()))
  for (let attempt = 0; ; attempt++) {
    try {
      return await downloadFile(url, timeLeft()).catch(() => downloadByImageInfo(url, timeLeft()))
    } catch (error) {
      if (attempt >= retries || !timeLeft()) throw error
      await promiseTimeout(attempt ? 900 : 300)
    }
  }
}

/** Copies a picture that is part of the app to a file, because other apps can't read the original. */
const writeOwnPicture = async (path: string): Promise<string> => writePicture(await (await fetch(path)).blob())

/** Resolves with the path of a file with the picture that other apps can read. */
export async function localShareImage(source: string): Promise<string> {
  if (isRemote(source)) return fetchShareImage(source)
  return source.startsWith('/') ? writeOwnPicture(source).catch(() => source) : source
}

let fileCount = 0
/**
 * Gives the file the right extension, because albums recognise pictures by it. The picture's address may
 * have none or a wrong one.
 */
async function withCorrectExtension(path: string): Promise<string> {
  try {
    const { type } = await getImageInfo(path)
    const extension = !type || type === 'jpeg' ? 'jpg' : type
    fileCount++
    return await renameFile(path, `${Date.now()}${fileCount}.${extension}`)
  } catch {
    return path
  }
}

/** Resolves with the path, or with null if the picture couldn't be saved. */
async function saveLocalImageToAlbum(path: string): Promise<string | null> {
  try {
    await saveImageToAlbum(path)
    return path
  } catch (error) {
    console.warn('Saving to the album failed:', path, error)
    return null
  }
}

async function downloadShareImageToAlbum(url: string): Promise<string | null> {
  try {
    return await saveLocalImageToAlbum(await withCorrectExtension(await fetchShareImage(url)))
  } catch (error) {
    console.warn('Download failed:', url, error)
    return null
  }
}

/** Saves the picture to the album. Resolves with the path of its file, or with null if that failed. */
export const saveShareImage = async (source: string): Promise<string | null> =>
  isRemote(source) ? downloadShareImageToAlbum(source) : saveLocalImageToAlbum(await localShareImage(source))

/**
 * Saves the pictures to the album. Resolves with the files of the saved ones, or with null if there are
 * none or the user went back.
 */
export async function prepareShareImages(list: string[]): Promise<string[] | null> {
  const loading = showLoading('准备中...')
  try {
    const results = await loading.until(Promise.all(list.map(saveShareImage)))
    const files = results.filter((file) => file !== null)
    const failures = results.length - files.length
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

/** The maximum size in bytes of a thumbnail for WeChat. */
const maxThumbSize = 16_384

async function compressToFit(file: string): Promise<string> {
  let smaller = file
  for (const quality of [80, 60, 40, 20]) {
    smaller = await compressImage(file, quality)
    if ((await getFileSize(smaller)) <= maxThumbSize) break
  }
  return smaller
}

/**
 * Resolves with the thumbnail in a size that WeChat accepts, or with the original if compressing it
 * fails or takes too long.
 */
export async function compressThumb(image?: string): Promise<string | undefined> {
  if (!image) return undefined
  try {
    const file = await localShareImage(image)
    const size = await getFileSize(file).catch(() => undefined)
    const isSmallEnough = size === undefined ? !isRemote(image) : size <= maxThumbSize
    if (isSmallEnough) return file
    return await withTimeout(compressToFit(file), 2000).catch(() => file)
  } catch {
    return image
  }
}
