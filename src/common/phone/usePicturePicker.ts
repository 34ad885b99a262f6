import { pickPicture } from '@/platform/picker'
import { toast } from '@/router'
import { usePermission } from './usePermission'

/**
 * Lets the user pick a picture, after asking for the permission: `const pickPicture = usePicturePicker()` in the set-up, then
 * `const path = await pickPicture()`, which answers nothing when he gives up or refuses. It never fails.
 */
export function usePicturePicker(): () => Promise<string | undefined> {
  const { requestAlbum } = usePermission()
  return async () => {
    if (!(await requestAlbum())) return undefined
    try {
      return await pickPicture()
    } catch (error) {
      // The phone has no code for it.
      const isRefused = /denied|permission/i.test(String(Object(error).message))
      toast(isRefused ? '无法获取图片，请检查相册和相机权限' : '图片无法读取，请换一张')
    }
  }
}
