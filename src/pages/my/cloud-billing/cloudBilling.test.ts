import { expect, test, vi } from 'vitest'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { watchRequest } from '../../../../test/watchRequest'

test('without an answer nobody is offered a device, who may have one', async () => {
  sample.set({ failures: { '/api/vov/login/getBillIssueUserBaseInfo': 500 } })
  const screen = await openPage('/pages/my/cloud-billing/index', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toContain('加载失败'))
  expect(screen.find('[alt=开通]').exists()).toBe(false)
  sample.set({ failures: {} })
  await screen
    .findAll('button')
    .find((button) => button.text() === '重新加载')!
    .trigger('click')
  await vi.waitFor(() => expect(screen.text()).toContain('宝妈省钱群'))
  expect(screen.find('[alt=续费]').exists()).toBe(true)
})

test('a task whose saving got no answer leads to the list, not to a second one', async () => {
  const path = '/api/vov/orderGroupConfig/updateCustomChartRoom'
  const saved = watchRequest(path)
  const screen = await openPage('/pages/my/cloud-billing/add-customGroups', { groupId: 51 }, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toContain('健身打卡群'))
  sample.set({ lostAnswers: [path] })
  await screen
    .findAll('button')
    .find((button) => button.text() === '保存设置')!
    .trigger('click')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/my/cloud-billing/add-customGroup-edit'))
  expect(saved()).toHaveLength(1)
  expect(toastState.text).toContain('可能已经保存')
})

test('settings that never loaded can’t be saved over the stored ones', async () => {
  const path = '/api/vov/cloudConfig/queryPersonalGuideConfig'
  sample.set({ failures: { [path]: 500 } })
  const screen = await openPage('/pages/my/cloud-billing/bill-funcs/custom-config/index', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.text()).toContain('加载失败'))
  expect(screen.text()).not.toContain('保存设置')
})
