import { isWebAddress } from '@/base/webAddress'
import type { MidPageModule, MidPageModuleData } from '@/common/service/midPage'
import { getVideoInfo } from '@/platform/files/video'
import { getModuleKind } from './kinds'

const isNonEmptyUrl = (value: unknown): value is string => typeof value === 'string' && value.trim() !== ''

/** Returns the address at which the storage service offers a picture of an uploaded video, taken after one second. */
export function videoSnapshotUrl(address?: string | null): string {
  if (!address || !isWebAddress(address)) return ''
  if (address.includes('x-oss-process=')) return address
  return `${address}${address.includes('?') ? '&' : '?'}x-oss-process=video/snapshot,t_1000,f_jpg,m_fast`
}

export const getTemplateVideoPoster = (data?: MidPageModuleData | null): string =>
  isNonEmptyUrl(data?.template_video_poster) ? data.template_video_poster : videoSnapshotUrl(data?.template_video_url)

export const getTemplateVideoSource = (data?: MidPageModuleData | null): string =>
  String(data?.template_video_local || data?.template_video_url || '')

/** Returns the modules with videos that haven't been uploaded yet. */
export const listLocalVideoModules = (modules: readonly MidPageModule[]): MidPageModule[] =>
  modules.filter(
    (item) =>
      getModuleKind(item) === 'chat_video' &&
      item.data.template_video_local &&
      !isWebAddress(item.data.template_video_local) &&
      !isWebAddress(item.data.template_video_url ?? ''),
  )

/** Resolves with the path of a picture of a local video's beginning, or with an empty text if none can be made. */
export async function getVideoPosterFrame(path: string): Promise<string> {
  if (!path || isWebAddress(path)) return ''
  try {
    const { frame } = await getVideoInfo(path)
    return frame
  } catch {
    return ''
  }
}

/** The longer side of a video in a chat, in rpx. */
const previewBoxSize = 400
const unknownBox = { width: 192, height: 192 }

/** Returns the size of a video in a chat, in rpx. */
export function videoBoxSize({ template_video_width, template_video_height }: MidPageModuleData): {
  width: number
  height: number
} {
  const width = Number(template_video_width)
  const height = Number(template_video_height)
  if (!(width > 0 && height > 0)) return unknownBox
  const scale = previewBoxSize / Math.max(width, height)
  return { width: Math.round(width * scale), height: Math.round(height * scale) }
}
