import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { registerPopup } from '@/router/registerPopup'
import { type SampleState, sample } from '../../../gateway/state'
import { signIn } from '../../../test/openPage'
import WithdrawHolidayTipModal from './withdraw-holiday-tip-modal.vue'

const notice = (value: unknown): Partial<SampleState> => ({
  holiday: true,
  parameters: { 'app.holiday.pop.up.window': value },
})

it.each<[string, Partial<SampleState>, shown: string | false]>([
  ['shows nothing while withdrawals are paid out', { ...notice({ show: true }), holiday: false }, false],
  ['shows the notice on a holiday', notice({ show: true, title: '国庆', conent: '节后\n到账' }), '国庆节后到账关闭'],
  ['shows nothing on a holiday if the notice is switched off', notice({ show: false, title: '国庆' }), false],
  ['shows nothing if the setting is damaged', notice('{show'), false],
  [
    'shows nothing if the request fails',
    { ...notice({ show: true }), failures: { '/api/finUserAccount/checkWithdrawTimeWindow': 500 } },
    false,
  ],
])('%s', async (_, state, shown) => {
  connectSession()
  signIn()
  sample.set(state)
  const screen = mount(WithdrawHolidayTipModal, { global: { plugins: [registerPopup] } })
  expect(await screen.vm.check()).toBe(Boolean(shown))
  if (shown) await vi.waitFor(() => expect(screen.text()).toBe(shown))
  else expect(screen.text()).toBe('')
})
