import { settings } from '@/base/settings'
import { upload } from '@/platform/files'
import { type ApiResponse, apiClient, RequestError } from './client'
import { deviceHeaders, session } from './session'

type UploadedImage = ApiResponse<{ imageUrl: string }>
type UploadedVideo = ApiResponse<{ videoUrl: string }>

/** Uses the request client, which shows a toast if the upload fails. */
export const imageUpload = (filePath: string): Promise<UploadedImage> =>
  apiClient.request({ method: 'UPLOAD', url: '/api/user/imageUpload', name: 'file', filePath })

/**
 * Bypasses the request client: it shows no toast, and doesn't sign the user out. The caller shows the
 * error's `hint` or `msg`.
 */
async function uploadQuietly<T extends ApiResponse>(
  path: string,
  file: { filePath: string; fileName: string },
  onProgress?: (percent: number) => void,
): Promise<T> {
  const headers = { ...deviceHeaders(), accessToken: session.accessToken() }
  const { body } = await upload({ ...file, url: settings.apiUrl + path, name: 'file', headers, onProgress })
  const failed = { msg: '上传失败' }
  let reply: T | null
  try {
    reply = JSON.parse(body)
  } catch {
    throw new RequestError(failed)
  }
  if (reply?.error?.code === 0) return reply
  throw new RequestError(reply?.error ?? failed)
}

export const uploadImageFile = (filePath: string): Promise<UploadedImage> =>
  uploadQuietly('/api/user/imageUpload', { filePath, fileName: 'image.jpg' })
export const uploadImage = uploadImageFile

/** `onProgress` gets values from 0 to 100. */
export const uploadVideo = (filePath: string, onProgress?: (percent: number) => void): Promise<UploadedVideo> =>
  uploadQuietly('/api/user/videoUpload', { filePath, fileName: 'video.mp4' }, onProgress)
