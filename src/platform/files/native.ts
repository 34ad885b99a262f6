import { FileTransfer } from '@capacitor/file-transfer'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { toBase64 } from '../base64'
import { shellSystem, shownFile } from '../shell'
import type { Download, DownloadOptions, FilesContract, ImageInfo, Upload, UploadOptions } from '.'
import { describePicture, extensionOf, pngOf, redraw, uniqueFileName } from './picture'

/** Temporary files are in the cache, which the system and the user may clear. */
const temporaryPath = async (name: string): Promise<string> =>
  (await Filesystem.getUri({ directory: Directory.Cache, path: name })).uri

const isRemote = (source: string): boolean => /^https?:/i.test(source) && !source.includes('/_capacitor_file_/')

/** Also accepts absolute paths, and the URLs with which pages show files. */
export const toFileUrl = async (path: string): Promise<string> => {
  const absolute = path.replace(/^.*\/_capacitor_file_(?=\/)/, '').replace(/^file:\/\//, '')
  if (!absolute.startsWith('/')) throw new Error('The path is not a local one')
  return `file://${absolute}`
}

const read = async (path: string): Promise<Blob> => {
  const { data } = await Filesystem.readFile({ path: await toFileUrl(path) })
  return data instanceof Blob ? data : (await fetch(`data:;base64,${data}`)).blob()
}

const write = async (file: Blob, name: string, directory: Directory): Promise<string> =>
  (await Filesystem.writeFile({ path: name, data: await toBase64(file), directory })).uri

/**
 * Runs a transfer and reports its progress. The plugin's events are for all transfers at once, so
 * they are filtered by URL.
 */
const withProgress = async <T>(
  url: string,
  onProgress: ((done: number, all: number) => void) | undefined,
  run: () => Promise<T>,
): Promise<T> => {
  if (!onProgress) return run()
  const handle = await FileTransfer.addListener('progress', (status) => {
    if (status.url === url) onProgress(status.bytes, status.contentLength)
  })
  try {
    return await run()
  } finally {
    await handle.remove()
  }
}

const percentOf = (done: number, all: number): number => (all > 0 ? Math.round((done / all) * 100) : 0)

/**
 * For an HTTP error status the plugin rejects with an error that contains the response. Returns that response, and
 * throws any other error again.
 */
const errorResponse = (error: unknown): { httpStatus: number; body?: string } => {
  const { data } = error as { data?: { httpStatus?: number; body?: string } }
  if (!data?.httpStatus) throw error
  return { httpStatus: data.httpStatus, body: data.body }
}

/**
 * Waits for a transfer, and rejects when the signal is aborted. The plugin can't cancel a transfer, so it continues in
 * the background and its file is deleted at the end.
 */
const untilAborted = async (
  signal: AbortSignal | undefined,
  transfer: Promise<unknown>,
  path: string,
): Promise<void> => {
  const aborted = new Promise<never>((_, fail) => {
    signal?.addEventListener('abort', () => {
      transfer.then(() => discardFile(path)).catch(() => {})
      fail(new Error('The download was cancelled'))
    })
  })
  await Promise.race([transfer, aborted])
}

const fetchFile = async (
  url: string,
  { timeout, onProgress, signal }: DownloadOptions,
  connectTimeout = timeout,
): Promise<Download> => {
  const path = await temporaryPath(uniqueFileName(extensionOf(url) || 'tmp'))
  const reportProgress =
    onProgress &&
    ((received: number, expected: number) => onProgress({ percent: percentOf(received, expected), received, expected }))
  try {
    const transfer = withProgress(url, reportProgress, () =>
      FileTransfer.downloadFile({ url, path, progress: Boolean(onProgress), connectTimeout, readTimeout: timeout }),
    )
    await untilAborted(signal, transfer, path)
    return { status: 200, path }
  } catch (error) {
    return { status: errorResponse(error).httpStatus, path: '' }
  }
}

/**
 * Android follows no redirects from http to https, and the plugin would take the redirect's own page for the file. So
 * https is tried first, and http only if there is no response within seconds.
 */
async function fetchOnAndroid(url: string, options: DownloadOptions): Promise<Download> {
  let hasBegun = false
  const onProgress: DownloadOptions['onProgress'] = (progress) => {
    hasBegun = true
    options.onProgress?.(progress)
  }
  try {
    return await fetchFile(url.replace(/^http:/, 'https:'), { ...options, onProgress }, 3000)
  } catch (error) {
    if (hasBegun || options.signal?.aborted) throw error
    return fetchFile(url, options)
  }
}

export const download = async (url: string, options: DownloadOptions = {}): Promise<Download> => {
  // Before iOS 17 the plugin doesn't accept Chinese characters in a URL. This encodes them.
  const address = new URL(url).href
  const needsHttps = shellSystem() === 'android' && address.startsWith('http:')
  return needsHttps ? fetchOnAndroid(address, options) : fetchFile(address, options)
}

/** The plugin always sends the file's own name. To send another one, the file is copied to that name first. */
const copyAs = async (path: string, fileName: string): Promise<{ path: string; remove(): Promise<void> }> => {
  const folder = { path: uniqueFileName('upload'), directory: Directory.Cache }
  await Filesystem.mkdir(folder)
  const { uri } = await Filesystem.copy({ from: path, to: `${folder.path}/${fileName}`, toDirectory: folder.directory })
  return { path: uri, remove: () => Filesystem.rmdir({ ...folder, recursive: true }) }
}

export const upload = async (options: UploadOptions): Promise<Upload> => {
  const { url, filePath, name, fileName, headers, timeout = 60_000, onProgress } = options
  const ownPath = await toFileUrl(filePath)
  const copy = fileName ? await copyAs(ownPath, fileName) : undefined
  const path = copy?.path ?? ownPath
  const reportProgress = onProgress && ((sent: number, all: number) => onProgress(percentOf(sent, all)))
  try {
    const { responseCode, response = '' } = await withProgress(url, reportProgress, () =>
      FileTransfer.uploadFile({
        url,
        path,
        fileKey: name,
        headers,
        disableRedirects: true,
        progress: Boolean(onProgress),
        connectTimeout: timeout,
        readTimeout: timeout,
      }),
    )
    return { status: Number(responseCode), body: response }
  } catch (error) {
    const { httpStatus, body = '' } = errorResponse(error)
    return { status: httpStatus, body }
  } finally {
    await copy?.remove()
  }
}

const localPathOf = async (source: string): Promise<string> => {
  if (!isRemote(source)) return toFileUrl(source)
  const { status, path } = await download(source)
  if (status !== 200) throw new Error(`The file could not be loaded: status ${status}`)
  return path
}

export const renameFile: FilesContract['renameFile'] = async (path, name) => {
  if (/[\\/]/.test(name)) throw new Error('A file name must not contain a folder')
  const from = await toFileUrl(path)
  const to = from.replace(/[^/]*$/, name)
  await Filesystem.rename({ from, to })
  return to
}

export const getImageInfo = async (source: string): Promise<ImageInfo> => {
  const path = await localPathOf(source)
  const info = await describePicture(await read(path))
  // The album recognises a picture by its file extension. That of a URL may be missing or wrong.
  const extension = info.type.replace('jpeg', 'jpg')
  const isMisnamed = isRemote(source) && extensionOf(path) !== extension
  return { ...info, path: isMisnamed ? await renameFile(path, uniqueFileName(extension)) : path }
}

export const getFileSize = async (path: string): Promise<number> =>
  (await Filesystem.stat({ path: await localPathOf(path) })).size

export const compressImage: FilesContract['compressImage'] = async (path, quality, longest) => {
  const picture = await read(await localPathOf(path))
  const compressed = await redraw(picture, 'image/jpeg', quality / 100, longest)
  return write(compressed, uniqueFileName('jpg'), Directory.Cache)
}

export const keepFile = async (path: string): Promise<string> => {
  const { uri } = await Filesystem.copy({
    from: await toFileUrl(path),
    to: uniqueFileName(extensionOf(path) || 'tmp'),
    toDirectory: Directory.Data,
  })
  return shownFile(uri)
}

export const discardFile: FilesContract['discardFile'] = async (path) => {
  // The system may have deleted the file already.
  await toFileUrl(path)
    .then((file) => Filesystem.deleteFile({ path: file }))
    .catch(() => {})
}

export const writePicture: FilesContract['writePicture'] = async (picture) =>
  write(await pngOf(picture), uniqueFileName('png'), Directory.Cache)
