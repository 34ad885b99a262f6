import { lazily } from '../lazily'
import { inShell, shownFile } from '../shell'

/*
 * A path is a text that one of these functions has returned: "file://…" on a phone, "blob:…" in a browser. It ends with
 * the file's name. `getImageInfo`, `getFileSize` and `compressImage` also take the URL of a picture on the web.
 */

export interface DownloadProgress {
  /** From 0 to 100. It is 0 while the size isn't known. */
  percent: number
  /** In bytes. */
  received: number
  expected: number
}

export interface DownloadOptions {
  /** In ms. Without it the download may take as long as it needs, unless no data arrives for a minute. */
  timeout?: number
  onProgress?: (progress: DownloadProgress) => void
  /** Cancels the download, which then rejects. */
  signal?: AbortSignal
}

export interface Download {
  /** The HTTP status. Only 200 comes with a file. */
  status: number
  /** The path of the temporary file, or an empty text. */
  path: string
}

export interface UploadOptions {
  url: string
  filePath: string
  /** The name of the multipart field. */
  name: string
  /** The file name that the receiver gets. By default it is the file's own name. */
  fileName?: string
  headers?: Record<string, string>
  /** How long the transfer may stand still, in ms. The default is 60,000. */
  timeout?: number
  /** From 0 to 100. */
  onProgress?: (percent: number) => void
}

export interface Upload {
  status: number
  body: string
}

export interface ImageInfo {
  /** For a remote picture, the temporary file that it was downloaded to. */
  path: string
  /** In px. */
  width: number
  height: number
  /** "jpeg", "png", "gif", "webp" … */
  type: string
}

export interface FilesContract {
  /** Rejects if the transfer is interrupted, but not for an HTTP error status. */
  download(url: string, options?: DownloadOptions): Promise<Download>
  /**
   * Sends a file as form data, and follows no redirects. Rejects if there is no response, but not
   * for an HTTP error status.
   */
  upload(options: UploadOptions): Promise<Upload>
  /** Rejects if the file isn't a picture. */
  getImageInfo(source: string): Promise<ImageInfo>
  /** In bytes. */
  getFileSize(path: string): Promise<number>
  /**
   * Converts a picture to a JPEG of this quality (1 to 100), with no side longer than `longest` px. Resolves
   * with the new file's path.
   */
  compressImage(path: string, quality: number, longest?: number): Promise<string>
  /** Renames a file within its folder and resolves with its new path. */
  renameFile(path: string, name: string): Promise<string>
  /** Saves a temporary file permanently, and resolves with a URL that pages can show. Not available in browsers. */
  keepFile(path: string): Promise<string>
  /**
   * Deletes a temporary file that mustn't be found later, such as a picture of the user's identity card. Never rejects.
   */
  discardFile(path: string): Promise<void>
  /** Writes a picture, which may be a Base64 data URL, into a temporary PNG file. Rejects if the data is damaged. */
  writePicture(picture: Blob | string): Promise<string>
  /** Resolves with the absolute "file://" URL of a path. Not available in browsers. */
  toFileUrl(path: string): Promise<string>
}

export const {
  download,
  upload,
  getImageInfo,
  getFileSize,
  compressImage,
  renameFile,
  keepFile,
  discardFile,
  writePicture,
  toFileUrl,
} = lazily<FilesContract>(() => (inShell() ? import('./native') : import('./web')))

/** Returns the URL with which an `<img>` or `<video>` can show the file at a path. */
export const toShownUrl = (path: string): string => (path.startsWith('file:') ? shownFile(path) : path)
