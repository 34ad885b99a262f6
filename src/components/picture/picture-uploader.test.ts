import { expect, it, vi } from 'vitest'
import * as uploads from '@/common/service/uploads'
import { writePicture } from '@/platform/files'
import { setStandIns } from '@/platform/standIns'
import { openPage } from '../../../test/openPage'
import PictureUploader from './picture-uploader.vue'

const png =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='

it('resolves with the address of the uploaded picture, or with `undefined` if the user cancels or the upload fails', async () => {
  const screen = await openPage('/pages/my/goods/bill-add', {}, { signedIn: true })
  const uploader = await vi.waitFor(() => screen.getComponent(PictureUploader))
  const upload = vi.spyOn(uploads, 'imageUpload')
  setStandIns({ permissions: { '*': 'granted' }, pickedPicture: await writePicture(png) })
  expect(await uploader.vm.upload()).toMatch(/\/sample\/upload\//)

  const cut = uploader.vm.upload({ width: 200, height: 200 })
  await vi.waitFor(() => uploader.get('.picture-uploader .van-button').trigger('click'))
  expect(await cut).toBeUndefined()
  expect(upload).toHaveBeenCalledTimes(1)

  upload.mockResolvedValue({ data: {} } as never)
  expect(await uploader.vm.upload()).toBeUndefined()
  expect(screen.text()).toContain('上传失败')
})
