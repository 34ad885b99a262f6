import { compressImage } from '../files'
import { standIns } from '../standIns'
import type { PickerContract } from '.'
import { chooseFiles } from './chooseFiles'

async function pictureOf(file: File): Promise<string> {
  const address = URL.createObjectURL(file)
  try {
    return await compressImage(address, 80, 2000)
  } finally {
    URL.revokeObjectURL(address)
  }
}

export const pickPictures: PickerContract['pickPictures'] = async (limit, onWait) => {
  const { pickedPicture } = standIns
  if (pickedPicture !== null) return pickedPicture ? [pickedPicture] : []
  const files = await chooseFiles('image/*', limit > 1)
  if (files.length) onWait()
  const pictures: string[] = []
  // One after the other, because converting a photo takes 100 MB of memory and more.
  for (const file of files.slice(0, limit)) pictures.push(await pictureOf(file))
  return pictures
}
export const pickPicture: PickerContract['pickPicture'] = async () => (await pickPictures(1, () => {}))[0]

export const pickVideo: PickerContract['pickVideo'] = async (onWait) => {
  const [file] = await chooseFiles('video/*')
  if (file) onWait()
  return file && `${URL.createObjectURL(file)}#${file.name}`
}
