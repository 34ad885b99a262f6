import { beforeEach, expect, it, vi } from 'vitest'
import { writePicture } from '@/platform/files'
import { toastState } from '@/router/toast'
import { newToken } from '../../../gateway/data/users'
import { sample } from '../../../gateway/state'
import { setSession } from './session'
import { imageUpload, uploadImageFile, uploadVideo } from './uploads'

const png =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
const logOut = vi.fn()

beforeEach(() => {
  sample.reset()
  toastState.text = ''
  const accessToken = newToken()
  const device = { appStoreChannel: 'store', appVersion: '3.0.2', appPackageName: 'app.test', deviceId: 'phone' }
  setSession({
    accessToken: () => accessToken,
    device: () => device,
    ensureAuthorised: async () => true,
    logOut,
    isExpiring: () => false,
  })
})

it.each([
  ['imageUpload', imageUpload, 'imageUrl'],
  ['uploadImageFile', uploadImageFile, 'imageUrl'],
  ['uploadVideo', uploadVideo, 'videoUrl'],
])('%s resolves with the address of the uploaded file', async (_, upload, field) => {
  const { data } = await upload(await writePicture(png))
  const uploaded = await fetch((data as Record<string, string>)[field]!)
  expect((await uploaded.arrayBuffer()).byteLength).toBe(70)
})

it('uploadImageFile rejects without a toast or a logout', async () => {
  const picture = await writePicture(png)
  sample.set({ failures: { '/api/user/imageUpload': 2005 } })
  await expect(uploadImageFile(picture)).rejects.toMatchObject({ code: 2005 })
  expect(logOut).not.toHaveBeenCalled()
  vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('Bad Gateway', { status: 502 }))
  await expect(uploadImageFile(picture)).rejects.toMatchObject({ msg: '上传失败' })
  expect(toastState.text).toBe('')
})
