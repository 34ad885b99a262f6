import { Camera, CameraResultType, CameraSource } from '@capacitor/camera'
import type { PickerContract } from '.'

let isOpen = false

export const pickPicture: PickerContract['pickPicture'] = async () => {
  if (isOpen) return undefined
  isOpen = true
  try {
    const { path } = await Camera.getPhoto({
      source: CameraSource.Prompt,
      resultType: CameraResultType.Uri,
      quality: 80,
      width: 2000,
      height: 2000,
      promptLabelHeader: '选择图片',
      promptLabelPhoto: '从相册选择',
      promptLabelPicture: '拍照',
      promptLabelCancel: '取消',
    })
    return path
  } catch (error) {
    // The plugin has no code for it.
    if (/cancel/i.test(String(Object(error).message))) return undefined
    throw error
  } finally {
    isOpen = false
  }
}
