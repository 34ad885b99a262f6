import { reactive } from 'vue'
import { rememberUser } from '@/base/rememberUser'
import { isWebAddress } from '@/base/webAddress'
import { failureOf, RequestError } from '@/common/service/client'
import type { MidPageModule } from '@/common/service/midPage'
import { uploadImage, uploadVideo } from '@/common/service/uploads'
import { toast } from '@/router'
import { useMidPageStore } from '@/store/modules/midPage'
import { getModuleKind } from './modules/kinds'
import { extractUploadUrl } from './modules/uploadReply'
import {
  getTemplateVideoPoster,
  getTemplateVideoSource,
  getVideoPosterFrame,
  listLocalVideoModules,
} from './modules/video'

/**
 * The upload of a page's videos. There is only one for the whole app, so it continues when the user leaves the preview,
 * and doesn't start a second time when they return.
 */
export const videoUpload = reactive({
  isRunning: false,
  /** The number of the video that is being uploaded. The first one has the number 1. */
  number: 0,
  count: 0,
  /** The progress of all videos together. Stays 0 if the progress of the first one is unknown. */
  percent: 0,
})

/**
 * Adds a poster to each video that has none. Writes only that field, because the user may have
 * changed others meanwhile.
 */
export async function ensureVideoPosters(): Promise<void> {
  const store = useMidPageStore()
  for (const { uid, data } of [...store.modules]) {
    const item = store.modules.find((each) => each.uid === uid)
    if (getModuleKind(item) !== 'chat_video' || data.template_video_poster?.trim() || !getTemplateVideoSource(data))
      continue
    const template_video_poster =
      (await getVideoPosterFrame(data.template_video_local ?? '')) || getTemplateVideoPoster(data)
    if (template_video_poster) writeTo(data, uid, { template_video_poster })
  }
}

/** Changes a module, unless the user has chosen another video for it meanwhile. */
function writeTo(before: MidPageModule['data'], uid: string, changes: MidPageModule['data']): void {
  const store = useMidPageStore()
  const now = store.modules.find((item) => item.uid === uid)?.data
  if (now && getTemplateVideoSource(now) === getTemplateVideoSource(before)) store.updateModuleData(uid, changes)
}

async function posterOf({ template_video_poster: poster }: MidPageModule['data']): Promise<string> {
  if (!poster || isWebAddress(poster)) return poster ?? ''
  return uploadImage(poster).then(
    (reply) => extractUploadUrl(reply, 'imageUrl'),
    () => '',
  )
}

async function send({ uid, data }: MidPageModule, before: number): Promise<void> {
  const reply = await uploadVideo(data.template_video_local!, (percent) => {
    videoUpload.percent = Math.round(((before + percent / 100) / videoUpload.count) * 100)
  })
  const template_video_url = extractUploadUrl(reply, 'videoUrl')
  if (!isWebAddress(template_video_url)) throw new RequestError({ msg: '上传失败' })
  const poster = await posterOf(data)
  writeTo(data, uid, {
    template_video_url,
    template_video_poster: poster || getTemplateVideoPoster({ template_video_url }),
  })
}

/**
 * Uploads the videos that are only on this phone. Resolves with whether all are uploaded, and shows a
 * toast if one has failed.
 */
export async function uploadVideos(): Promise<boolean> {
  const store = useMidPageStore()
  const isSameUser = rememberUser()
  if (videoUpload.isRunning) return false
  const { length } = listLocalVideoModules(store.modules)
  if (!length) return true
  Object.assign(videoUpload, { isRunning: true, number: 1, count: length, percent: 0 })
  try {
    await ensureVideoPosters()
    // Reads the list again after each upload, because the user may have chosen or deleted videos meanwhile.
    for (let sent = 0; ; sent++) {
      const missing = listLocalVideoModules(store.modules)
      if (!missing[0]) return true
      const count = sent + missing.length
      Object.assign(videoUpload, { number: sent + 1, count, percent: Math.round((sent / count) * 100) })
      await send(missing[0], sent)
    }
  } catch (error) {
    const { hint, msg } = failureOf(error)
    if (isSameUser()) toast(hint || msg || '视频上传失败')
    return false
  } finally {
    videoUpload.isRunning = false
  }
}
