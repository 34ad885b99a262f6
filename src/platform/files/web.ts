import { sendRequest } from '../http'
import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { Download, DownloadOptions, FilesContract, ImageInfo, Upload, UploadOptions } from '.'
import { describePicture, extensionOf, pngOf, redraw, uniqueFileName } from './picture'

/** The files that the app has created, by path. A path is the URL of a blob, then "#" and the file's name. */
const files = new Map<string, Blob>()

const addFile = (file: Blob, name: string): string => {
  const path = `${URL.createObjectURL(file)}#${name}`
  files.set(path, file)
  return path
}

/** In ms. As on a phone, a transfer may take long, but it mustn't stand still for a minute. */
const maxIdleTime = 60_000

const get = async (
  url: string,
  { timeout, onProgress, signal }: DownloadOptions = {},
): Promise<{ status: number; file: Blob }> => {
  const controller = new AbortController()
  const cancel = (): void => controller.abort()
  signal?.addEventListener('abort', cancel)
  const deadline = timeout ? setTimeout(cancel, timeout) : undefined
  let idleTimer = setTimeout(cancel, maxIdleTime)
  try {
    const response = await fetch(url, { signal: controller.signal })
    const expected = Number(response.headers.get('Content-Length'))
    const reader = response.body!.getReader()
    const parts: BlobPart[] = []
    let received = 0
    for (let part = await reader.read(); part.value; part = await reader.read()) {
      clearTimeout(idleTimer)
      idleTimer = setTimeout(cancel, maxIdleTime)
      parts.push(part.value)
      received += part.value.length
      onProgress?.({ percent: expected && Math.round((received / expected) * 100), received, expected })
    }
    return { status: response.status, file: new Blob(parts, { type: response.headers.get('Content-Type') ?? '' }) }
  } finally {
    clearTimeout(deadline)
    clearTimeout(idleTimer)
  }
}

const read = async (source: string): Promise<Blob> => {
  const known = files.get(source)
  if (known) return known
  const { status, file } = await get(source)
  if (status !== 200) throw new Error(`The file could not be loaded: status ${status}`)
  return file
}

export const download = async (url: string, options?: DownloadOptions): Promise<Download> => {
  if (standIns.download === 'fails') throw new Error('The transfer was interrupted')
  if (standIns.download !== 200) return { status: standIns.download, path: '' }
  const { status, file } = await get(url, options)
  const extension = extensionOf(url) || /\/(\w+)/.exec(file.type)?.[1] || 'tmp'
  return { status, path: status === 200 ? addFile(file, uniqueFileName(extension)) : '' }
}

export const upload = async ({
  url,
  filePath,
  name,
  fileName,
  headers,
  timeout = 60_000,
  onProgress,
}: UploadOptions): Promise<Upload> => {
  const form = new FormData()
  const file = await read(filePath)
  form.append(name, file, fileName || filePath.split('#')[1] || uniqueFileName(extensionOf(filePath) || 'tmp'))
  // Browsers don't report the progress of a request that follows no redirects. So the time limit also covers the time
  // that a slow connection needs for the file.
  const { status, body } = await sendRequest({
    method: 'POST',
    url,
    headers,
    body: form,
    timeout: timeout + file.size / 30,
  })
  onProgress?.(100)
  return { status, body: String(body) }
}

export const getImageInfo = async (source: string): Promise<ImageInfo> => {
  const file = await read(source)
  const info = await describePicture(file)
  return { ...info, path: files.has(source) ? source : addFile(file, uniqueFileName(info.type)) }
}

export const getFileSize = async (path: string): Promise<number> => (await read(path)).size

export const compressImage: FilesContract['compressImage'] = async (path, quality, longest) => {
  const compressed = await redraw(await read(path), 'image/jpeg', quality / 100, longest)
  return addFile(compressed, uniqueFileName('jpg'))
}

export const renameFile: FilesContract['renameFile'] = async (path, name) => addFile(await read(path), name)

export const keepFile: FilesContract['keepFile'] = async () => {
  throw new Unavailable('Saving a file permanently')
}

export const discardFile: FilesContract['discardFile'] = async (path) => {
  if (files.delete(path)) URL.revokeObjectURL(path)
}

export const writePicture: FilesContract['writePicture'] = async (picture) =>
  addFile(await pngOf(picture), uniqueFileName('png'))

export const toFileUrl: FilesContract['toFileUrl'] = async () => {
  throw new Unavailable('The URL of a file')
}
