import { expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { useCloudBillStore } from '@/store/modules/cloudBill'
import { sample } from '../../../../../../gateway/state'
import { openPage, signIn } from '../../../../../../test/openPage'
import { tapButton } from '../../../../../../test/tapButton'
import { waitForText } from '../../../../../../test/waitForText'
import { multiDeviceList, multiDeviceSwitch } from '../../device/deviceRequests'

it.each([200, 429])('shows the error and keeps the task open when saving is refused with status %i', async (status) => {
  const refusal = { code: 500, msg: '操作太频繁', ...(status !== 200 && { status }) }
  const screen = await openPage('/pages/my/cloud-billing/add-customGroups', { groupId: 51 }, { signedIn: true })
  await waitForText(screen, '健身打卡群')
  sample.set({ failures: { '/api/vov/orderGroupConfig/updateCustomChartRoom': refusal } })
  await tapButton(screen, '保存设置')
  await vi.waitFor(() => expect(toastState.text).toBe('操作太频繁'))
  expect(nav.topRoute()).toBe('pages/my/cloud-billing/add-customGroups')
})

it('closes when another device becomes the current one, but not after a payment', async () => {
  const editor = 'pages/my/cloud-billing/add-customGroups'
  const store = useCloudBillStore()
  await signIn()
  await store.loadDevice()
  await openPage(`/${editor}`, { groupId: 51 }, { signedIn: true })
  await nav.push('/pages/my/cloud-billing/multi-account')
  const routes = () => nav.pages().map(({ route }) => route)

  store.forgetDevice()
  await vi.waitFor(() => expect(store.device).not.toBeNull())
  await nav.settled()
  expect(routes()).toContain(editor)

  const { data } = await multiDeviceList({})
  const other = data!.deviceList!.find(({ isCurrentDevice }) => !isCurrentDevice)!
  await multiDeviceSwitch({ deviceId: other.deviceId })
  store.forgetDevice()
  await vi.waitFor(() => expect(routes()).not.toContain(editor))
})
