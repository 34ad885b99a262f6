import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { registerOverlays } from '@/router/overlays'
import { type SampleState, sample } from '../../../gateway/state'
import { signIn } from '../../../test/openPage'
import WithdrawHolidayTipModal from './withdraw-holiday-tip-modal.vue'

const notice = (value: unknown): Partial<SampleState> => ({ holiday: true, parameters: { 'app.holiday.pop.up.window': value } })

it.each<[string, Partial<SampleState>, shown: string | false]>([
  ['money is paid out', { ...notice({ show: true }), holiday: false }, false],
  ['a holiday', notice({ show: true, title: '国庆', conent: '节后\n到账' }), '国庆节后到账关闭'],
  ['a holiday without a notice', notice({ show: false, title: '国庆' }), false],
  ['a damaged notice', notice('{show'), false],
  ['no answer', { ...notice({ show: true }), failures: { '/api/finUserAccount/checkWithdrawTimeWindow': 500 } }, false],
])('%s', async (_, state, shown) => {
  connectSession()
  signIn()
  sample.set(state)
  const screen = mount(WithdrawHolidayTipModal, { global: { plugins: [registerOverlays] } })
  expect(await screen.vm.check()).toBe(Boolean(shown))
  if (shown) await vi.waitFor(() => expect(screen.text()).toBe(shown))
  else expect(screen.text()).toBe('')
})
