import { usePermission } from '@/common/phone/usePermission'
import { uploadVideo } from '@/common/service/uploads'
import { getVideoInfo } from '@/platform/files/video'
import { pickVideo } from '@/platform/picker'
import { isIos } from '@/platform/system'
import { type Loading, showLoading, toast } from '@/router'
import { extractUploadUrl } from '../modules/uploadReply'
import { videoSnapshotUrl } from '../modules/video'
import type { VideoFields } from './moduleForm'

async function uploadFile(path: string): Promise<string> {
  const address = extractUploadUrl(await uploadVideo(path), 'videoUrl')
  if (!address) throw new Error('The upload returned no address')
  return address
}

/**
 * Lets the user choose a video: `const chooseVideo = useVideoChoice()`, then `await chooseVideo()`. Resolves with
 * undefined if the user cancels. Never rejects.
 */
export function useVideoChoice(): () => Promise<VideoFields | undefined> {
  const { requestAlbum } = usePermission()
  return async () => {
    if (!(await requestAlbum())) return undefined
    // The loading shows as soon as a video is chosen. Otherwise the user could choose another one, which this one would
    // replace once it has been copied.
    let loading: Loading | undefined
    const path = await pickVideo(() => {
      loading = showLoading('处理视频中...', { back: 'stays' })
    }).catch(() => {
      if (!loading?.left) toast('视频无法读取，请换一个')
    })
    try {
      if (!path || !loading) return undefined
      const { width, height, frame } = await loading.until(
        getVideoInfo(path).catch(() => ({ width: 0, height: 0, frame: '' })),
      )
      const chosen = { videoUrl: '', videoLocal: path, videoPoster: frame, videoWidth: width, videoHeight: height }
      // iOS may delete the file once the user leaves the app, so the video is uploaded at once.
      if (!isIos()) return chosen
      try {
        const videoUrl = await loading.until(uploadFile(path))
        return { ...chosen, videoUrl, videoLocal: '', videoPoster: videoSnapshotUrl(videoUrl) }
      } catch {
        if (loading.left) return undefined
        toast('视频处理失败，请重试')
        return chosen
      }
    } catch {
      // The user has pressed back.
      return undefined
    } finally {
      loading?.hide()
    }
  }
}
