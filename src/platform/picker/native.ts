import { Camera, CameraResultType, CameraSource } from '@capacitor/camera'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { toBase64 } from '../base64'
import { renameFile } from '../files'
import { freshName } from '../files/picture'
import type { PickerContract } from '.'
import { chooseFiles } from './chooseFiles'

const moderate = { quality: 80, width: 2000, height: 2000 }
let isOpen = false

/** Answers nothing when the user gives up, or while another choice is open. */
async function chosen<T>(choose: () => Promise<T>): Promise<T | undefined> {
  if (isOpen) return undefined
  isOpen = true
  try {
    return await choose()
  } catch (error) {
    // The plugin has no code for it.
    if (/cancel/i.test(String(Object(error).message))) return undefined
    throw error
  } finally {
    isOpen = false
  }
}

/** Where Android has no picker for pictures, the file is named after its place in the album: "image%3A33.jpeg". Not all find it by that. */
const plainlyNamed = async (path: string): Promise<string> =>
  path.includes('%') ? renameFile(path, freshName('jpg')).catch(() => path) : path

export const pickPicture: PickerContract['pickPicture'] = (source) =>
  chosen(async () => {
    const { path } = await Camera.getPhoto({
      ...moderate,
      source: source === 'camera' ? CameraSource.Camera : CameraSource.Photos,
      resultType: CameraResultType.Uri,
    })
    return path && plainlyNamed(path)
  })

export const pickPictures: PickerContract['pickPictures'] = async (limit, begin) => {
  const picked = await chosen(() => {
    // The album lies over the app meanwhile.
    begin()
    return Camera.pickImages({ ...moderate, limit })
  })
  // Older Androids let the user choose more.
  const paths = (picked?.photos ?? []).slice(0, limit).flatMap(({ path }) => path ?? [])
  return Promise.all(paths.map(plainlyNamed))
}

/** A whole video would take more memory than the page has. Three bytes make four letters, so no part but the last is padded. */
const partSize = 3 * 2 ** 20

/** What the system's own dialog gives belongs to the page; uploads take files of the phone alone. */
export const pickVideo: PickerContract['pickVideo'] = async (begin) => {
  const [file] = await chooseFiles('video/*')
  if (!file) return undefined
  begin()
  const place = { path: `video_${Date.now()}.${/\.(\w+)$/.exec(file.name)?.[1] ?? 'mp4'}`, directory: Directory.Cache }
  await Filesystem.writeFile({ ...place, data: await toBase64(file.slice(0, partSize)) })
  for (let from = partSize; from < file.size; from += partSize) {
    await Filesystem.appendFile({ ...place, data: await toBase64(file.slice(from, from + partSize)) })
  }
  return (await Filesystem.getUri(place)).uri
}
