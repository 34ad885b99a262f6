import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { defineComponent } from 'vue'
import { askingPermission } from '@/common/phone/askingPermission'
import { usePermission } from '@/common/phone/usePermission'
import { setStandIns } from '@/platform/standIns'
import { handleBackPress } from '@/router/backPress'
import AppPopup from '@/router/popup.vue'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import PermissionModal from './permission-modal.vue'

/** A page with the explanation that `App.vue` draws over it. */
const Page = defineComponent({
  components: { PermissionModal },
  setup: () => ({ ...usePermission(), askingPermission }),
  template: '<PermissionModal v-if="askingPermission" />',
})
const openPage = () => mount(Page, { global: { components: { AppPopup } } })
type OpenPage = ReturnType<typeof openPage>

it('refuses the earlier request when a later one needs the explanation', async () => {
  const page = openPage()
  const first = page.vm.requestLocation()
  await waitForText(page, '位置权限申请')
  const second = page.vm.requestCamera()
  expect(await first).toBe(false)
  await waitForText(page, '相机权限申请')
  await tapButton(page, '去授权')
  expect(await second).toBe(true)
  expect(page.vm.permissionModalShow).toBe(false)
})

it.each<[string, (page: OpenPage) => unknown]>([
  ['the rejecting button', (page) => tapButton(page, '拒绝授权')],
  ['the back press', () => handleBackPress()],
  ['leaving the page', (page) => page.unmount()],
])('%s refuses the permission request', async (_name, refuse) => {
  const page = openPage()
  const request = page.vm.requestPush()
  await waitForText(page, '通知权限申请')
  await refuse(page)
  expect(await request).toBe(false)
})

it('shows an explanation on iOS only for the photo library', async () => {
  setStandIns({ system: 'ios' })
  const page = openPage()
  expect(await Promise.all([page.vm.requestLocation(), page.vm.requestAlbum()])).toEqual([true, true])
  void page.vm.requestIosPhotoLibrary()
  await waitForText(page, '照片库权限申请')
})
