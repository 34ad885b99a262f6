import { Camera, CameraResultType, CameraSource } from '@capacitor/camera'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { toBase64 } from '../base64'
import { renameFile } from '../files'
import { uniqueFileName } from '../files/picture'
import type { PickerContract } from '.'
import { chooseFiles } from './chooseFiles'

const pictureOptions = { quality: 80, width: 2000, height: 2000 }
let isOpen = false

/** Resolves with undefined if the user cancels, or if another picker is open. */
async function openPicker<T>(choose: () => Promise<T>): Promise<T | undefined> {
  if (isOpen) return undefined
  isOpen = true
  try {
    return await choose()
  } catch (error) {
    // The plugin has no error code for cancelling.
    if (/cancel/i.test(String(Object(error).message))) return undefined
    throw error
  } finally {
    isOpen = false
  }
}

/**
 * Gives a picture a plain file name. On Android versions without a photo picker the name comes from the album, such as
 * "image%3A33.jpeg", and some functions don't find such a file.
 */
const withPlainName = async (path: string): Promise<string> =>
  path.includes('%') ? renameFile(path, uniqueFileName('jpg')).catch(() => path) : path

export const pickPicture: PickerContract['pickPicture'] = (source) =>
  openPicker(async () => {
    const { path } = await Camera.getPhoto({
      ...pictureOptions,
      source: source === 'camera' ? CameraSource.Camera : CameraSource.Photos,
      resultType: CameraResultType.Uri,
    })
    return path && withPlainName(path)
  })

export const pickPictures: PickerContract['pickPictures'] = async (limit, onWait) => {
  const picked = await openPicker(() => {
    // Called before the choice, because the plugin doesn't report it. The album covers the app until then.
    onWait()
    return Camera.pickImages({ ...pictureOptions, limit })
  })
  // Older Android versions let the user choose more.
  const photos = (picked?.photos ?? []).slice(0, limit)
  const paths = photos.map(({ path }) => path).filter((path) => typeof path === 'string')
  return Promise.all(paths.map(withPlainName))
}

/**
 * The size of the parts in which a video is copied, as a whole one can exceed the page's memory. Base64 encodes three
 * bytes at a time, so with a multiple of three only the last part is padded.
 */
const partSize = 3 * 2 ** 20

/**
 * Copies the chosen video to a file on the phone. The system's dialog gives it to the page only, and uploads
 * need a file on the phone.
 */
export const pickVideo: PickerContract['pickVideo'] = async (onWait) => {
  const [file] = await chooseFiles('video/*')
  if (!file) return undefined
  onWait()
  const extension = /\.(\w+)$/.exec(file.name)?.[1] ?? 'mp4'
  const place = { path: `video_${Date.now()}.${extension}`, directory: Directory.Cache }
  await Filesystem.writeFile({ ...place, data: await toBase64(file.slice(0, partSize)) })
  for (let from = partSize; from < file.size; from += partSize) {
    await Filesystem.appendFile({ ...place, data: await toBase64(file.slice(from, from + partSize)) })
  }
  return (await Filesystem.getUri(place)).uri
}
