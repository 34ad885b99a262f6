import { lazily } from '../lazily'
import { inShell, shownFile } from '../shell'

/*
 * A path is a text that one of these functions answered: "file://…" on a phone, "blob:…" in a browser. It ends in the
 * file's name. Whatever takes a path also takes the address of a picture on the web, unless it says otherwise.
 */

export interface DownloadProgress {
  /** 0 to 100; 0 while the size isn't known. */
  percent: number
  /** In bytes. */
  received: number
  expected: number
}

export interface DownloadOptions {
  /** In ms. None: as long as it takes, unless nothing comes for a minute. */
  timeout?: number
  onProgress?: (progress: DownloadProgress) => void
  /** Breaks it off, so that it fails. */
  signal?: AbortSignal
}

export interface Download {
  /** The HTTP status. Only 200 gives a file. */
  status: number
  /** The temporary file, or the empty text. */
  path: string
}

export interface UploadOptions {
  url: string
  filePath: string
  /** The name of the multipart field. */
  name: string
  /** What the receiver is told the file is called; its own name when none is given. */
  fileName?: string
  headers?: Record<string, string>
  /** For how long nothing may come or go, in ms; 60,000 when none is given. */
  timeout?: number
  /** 0 to 100. */
  onProgress?: (percent: number) => void
}

export interface Upload {
  status: number
  body: string
}

export interface ImageInfo {
  /** A remote picture now lies in this temporary file. */
  path: string
  /** In px. */
  width: number
  height: number
  /** "jpeg", "png", "gif", "webp" … */
  type: string
}

export interface FilesContract {
  /** Fails when the transfer breaks off; an answer with a bad status is no failure. */
  download(url: string, options?: DownloadOptions): Promise<Download>
  /** Sends one file as a form. It follows no redirect. Fails when no answer comes; an answer with a bad status is no failure. */
  upload(options: UploadOptions): Promise<Upload>
  /** Fails for what is no picture. */
  getImageInfo(source: string): Promise<ImageInfo>
  /** In bytes. */
  getFileSize(path: string): Promise<number>
  /** Writes the picture anew as a JPEG of this quality (1 to 100), no side of it longer than `longest` px, and answers the new file. */
  compressImage(path: string, quality: number, longest?: number): Promise<string>
  /** Renames a file within its folder and answers its new path. */
  renameFile(path: string, name: string): Promise<string>
  /** Keeps a temporary file for good, and answers an address that pages can show. Browsers can't. */
  keepFile(path: string): Promise<string>
  /** Deletes a temporary file that nobody shall find later, such as a picture of the user's papers. It never fails. */
  discardFile(path: string): Promise<void>
  /** Writes a picture, which may come as a Base64 data URL, into a temporary PNG file. Fails on damaged data. */
  writePicture(picture: Blob | string): Promise<string>
  /** The absolute "file://" address of a path. Browsers have none. */
  toFileUrl(path: string): Promise<string>
}

export const { download, upload, getImageInfo, getFileSize, compressImage, renameFile, keepFile, discardFile, writePicture, toFileUrl } =
  lazily<FilesContract>(() => (inShell() ? import('./native') : import('./web')))

/** What an `<img>` or `<video>` needs to show a path. */
export const toShownUrl = (path: string): string => (path.startsWith('file:') ? shownFile(path) : path)
