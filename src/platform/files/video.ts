import { promiseTimeout } from '@vueuse/core'
import { withTimeout } from '@/base/withTimeout'
import { compressImage, discardFile, toShownUrl, writePicture } from '.'

export interface VideoInfo {
  /** In px. */
  width: number
  height: number
  /** The path of a JPEG with a frame from the video's beginning. */
  frame: string
}

/** Writes a picture into a JPEG file of this quality (1 to 100), and resolves with its path. */
export async function writeJpeg(picture: Blob, quality: number): Promise<string> {
  const path = await writePicture(picture)
  return compressImage(path, quality).finally(() => void discardFile(path))
}

const once = (video: HTMLVideoElement, event: 'loadedmetadata' | 'seeked') =>
  new Promise((done, fail) => {
    video.addEventListener(event, done, { once: true })
    video.addEventListener('error', () => fail(new Error('The video can not be read')), { once: true })
  })

async function read(video: HTMLVideoElement, path: string): Promise<VideoInfo> {
  // iPhones load nothing more than the metadata until the video is played or a position is set.
  const loaded = once(video, 'loadedmetadata')
  Object.assign(video, { muted: true, playsInline: true, preload: 'metadata', src: toShownUrl(path) })
  await loaded
  // The very first frame is often black.
  const found = once(video, 'seeked')
  video.currentTime = 0.2
  await found
  const { videoWidth: width, videoHeight: height } = video
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const context = canvas.getContext('2d')!
  // WebKit draws nothing in the first attempts.
  for (let tries = 0; tries < 20 && !context.getImageData(0, 0, 1, 1).data[3]; tries++) {
    if (tries) await promiseTimeout(50)
    context.drawImage(video, 0, 0)
  }
  const picture = await new Promise<Blob | null>((done) => canvas.toBlob(done))
  if (!picture) throw new Error('The video can not be drawn')
  return { width, height, frame: await writeJpeg(picture, 82) }
}

/**
 * Reads the size of a local video, and a frame from its beginning. Rejects if the video can't be opened. Some phones
 * never report that, hence the time limit.
 */
export async function getVideoInfo(path: string): Promise<VideoInfo> {
  const video = document.createElement('video')
  try {
    return await withTimeout(read(video, path), 6000)
  } finally {
    // Otherwise the video stays in memory.
    video.removeAttribute('src')
    video.load()
  }
}
