import { pickPicture, pickPictures } from '@/platform/picker'
import { inShell } from '@/platform/shell'
import { ask, type Loading, showLoading, toast } from '@/router'
import { usePermission } from './usePermission'

function showPickError(error: unknown): void {
  // Phones have no error code for a missing permission.
  const isRefused = /denied|permission/i.test(String(Object(error).message))
  toast(isRefused ? '无法获取图片，请检查相册和相机权限' : '图片无法读取，请换一张')
}

/**
 * Asks whether to use the album, which can return several pictures, or the camera, which returns one.
 * Undefined if the user cancels.
 */
async function askForSource(limit: number): Promise<'album' | 'camera' | undefined> {
  let isCamera = false
  const isAlbum = await ask({
    title: '选择图片',
    content: limit > 1 ? `最多可选${limit}张` : '选一张已有的，或现在拍一张',
    confirmText: '从相册选择',
    cancelText: '拍照',
    onCancel() {
      isCamera = true
    },
  })
  if (isAlbum) return 'album'
  return isCamera ? 'camera' : undefined
}

/**
 * Lets the user pick pictures, after requesting the permissions. Create
 * `const pickPictures = usePicturesPicker()` in the setup, then call `await pickPictures(5)`. Resolves with an
 * empty list if the user cancels or refuses. Never rejects.
 */
export function usePicturesPicker(): (limit: number) => Promise<string[]> {
  const { requestAlbum, requestCamera } = usePermission()
  return async (limit) => {
    if (!(await requestAlbum())) return []
    // A browser's file dialog offers both the album and the camera.
    const source = inShell() ? await askForSource(limit) : 'album'
    if (!source || (source === 'camera' && !(await requestCamera()))) return []
    let loading: Loading | undefined
    const begin = () => {
      loading = showLoading('处理图片中...', { back: 'stays' })
    }
    try {
      if (source === 'album' && limit > 1) {
        const pictures = await pickPictures(limit, begin)
        return loading?.left ? [] : pictures
      }
      const picture = await pickPicture(source)
      return picture ? [picture] : []
    } catch (error) {
      if (!loading?.left) showPickError(error)
      return []
    } finally {
      loading?.hide()
    }
  }
}

/** Lets the user pick one picture: `const pickPicture = usePicturePicker()`, then `await pickPicture()`. */
export function usePicturePicker(): () => Promise<string | undefined> {
  const pickSeveral = usePicturesPicker()
  return async () => (await pickSeveral(1))[0]
}
