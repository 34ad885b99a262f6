import { config, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { askingPermission } from '@/common/phone/askingPermission'
import * as uploads from '@/common/service/uploads'
import { registerGlobalComponents } from '@/components/global'
import { writePicture } from '@/platform/files'
import { setStandIns } from '@/platform/standIns'
import { registerOverlays } from '@/router/overlays'
import { signIn } from '../../../test/openPage'
import UploadTile from './upload-tile.vue'

config.global.plugins.push(registerGlobalComponents, registerOverlays)
const png = 'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='

it('uploads what the user picks, and lets him take it away', async () => {
  connectSession()
  signIn()
  const tile = mount(UploadTile, {
    props: { modelValue: '', 'onUpdate:modelValue': (modelValue: string) => tile.setProps({ modelValue }), icon: '', text: '点击上传' },
  })
  const upload = vi.spyOn(uploads, 'imageUpload')
  const pick = () => tile.get('.upload-tile-pick').trigger('click')

  setStandIns({ pickedPicture: await writePicture(png) })
  await pick()
  // The app draws why it asks.
  await vi.waitFor(() => expect(askingPermission.value?.permissionModalShow.value).toBe(true))
  askingPermission.value!.handlePermissionReject()

  setStandIns({ permissions: { '*': 'granted' } })
  await pick()
  await vi.waitFor(() => expect(tile.props('modelValue')).toMatch(/\/sample\/upload\//))
  expect(upload).toHaveBeenCalledTimes(1)
  await tile.get('[aria-label=删除图片]').trigger('click')
  expect(tile.props('modelValue')).toBe('')
})
