import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { askingPermission } from '@/common/phone/askingPermission'
import * as uploads from '@/common/service/uploads'
import { registerGlobalComponents } from '@/components/global'
import { writePicture } from '@/platform/files'
import { setStandIns } from '@/platform/standIns'
import { registerPopup } from '@/router/registerPopup'
import { signIn } from '../../../test/openPage'
import UploadTile from './upload-tile.vue'

const png =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='

it('uploads the picture that the user picks, and lets them remove it', async () => {
  connectSession()
  signIn()
  const tile = mount(UploadTile, {
    props: {
      modelValue: '',
      'onUpdate:modelValue': (modelValue: string) => tile.setProps({ modelValue }),
      icon: '',
      text: '点击上传',
    },
    global: { plugins: [registerGlobalComponents, registerPopup] },
  })
  const upload = vi.spyOn(uploads, 'imageUpload')
  const pick = () => tile.get('.upload-tile-pick').trigger('click')

  setStandIns({ pickedPicture: await writePicture(png) })
  await pick()
  // Before the phone asks for the permission, the app shows what it is for.
  await vi.waitFor(() => expect(askingPermission.value?.permissionModalShow.value).toBe(true))
  askingPermission.value!.handlePermissionReject()

  setStandIns({ permissions: { '*': 'granted' } })
  await pick()
  await vi.waitFor(() => expect(tile.props('modelValue')).toMatch(/\/sample\/upload\//))
  expect(upload).toHaveBeenCalledTimes(1)
  await tile.get('[aria-label=删除图片]').trigger('click')
  expect(tile.props('modelValue')).toBe('')
})
