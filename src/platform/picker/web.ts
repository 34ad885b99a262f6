import { compressImage } from '../files'
import { standIns } from '../standIns'
import type { PickerContract } from '.'

const chooseFile = (): Promise<File | undefined> =>
  new Promise((resolve) => {
    const input = document.createElement('input')
    input.type = 'file'
    input.accept = 'image/*'
    input.onchange = () => resolve(input.files?.[0])
    input.oncancel = () => resolve(undefined)
    input.click()
  })

/** The browser's file dialog; on a phone it offers the camera, too. */
export const pickPicture: PickerContract['pickPicture'] = async () => {
  if (standIns.pickedPicture !== null) return standIns.pickedPicture || undefined
  const file = await chooseFile()
  if (!file) return undefined
  const address = URL.createObjectURL(file)
  try {
    return await compressImage(address, 80)
  } finally {
    URL.revokeObjectURL(address)
  }
}
