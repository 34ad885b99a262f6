import { pickPicture, pickPictures } from '@/platform/picker'
import { inShell } from '@/platform/shell'
import { ask, toast } from '@/router'
import { usePermission } from './usePermission'

function explain(error: unknown): void {
  // The phone has no code for it.
  const isRefused = /denied|permission/i.test(String(Object(error).message))
  toast(isRefused ? '无法获取图片，请检查相册和相机权限' : '图片无法读取，请换一张')
}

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
      explain(error)
    }
  }
}

/** A phone's album gives several pictures at once, its camera one. Nothing when the user gives up. */
const askForSource = (limit: number): Promise<'album' | 'camera' | undefined> =>
  new Promise((resolve) => {
    const question = { title: '选择图片', content: `最多可选${limit}张`, confirmText: '从相册选择', cancelText: '拍照' }
    void ask({ ...question, onCancel: () => resolve('camera') }).then((isAlbum) => resolve(isAlbum ? 'album' : undefined))
  })

async function pickSeveral(limit: number): Promise<string[]> {
  // A browser's own dialog offers both.
  const source = inShell() && limit > 1 ? await askForSource(limit) : 'album'
  if (source === 'album' && limit > 1) return pickPictures(limit)
  const picture = source && (await pickPicture(source === 'camera' ? source : undefined))
  return picture ? [picture] : []
}

/** The same for several: `const pickPictures = usePicturesPicker()`, then `await pickPictures(5)`; an empty list when he gives up. */
export function usePicturesPicker(): (limit: number) => Promise<string[]> {
  const { requestAlbum } = usePermission()
  return async (limit) => {
    if (!(await requestAlbum())) return []
    try {
      return await pickSeveral(limit)
    } catch (error) {
      explain(error)
      return []
    }
  }
}
