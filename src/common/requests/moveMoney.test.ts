import { beforeEach, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { RequestError } from '@/common/service/client'
import { resetStandIns, setStandIns } from '@/platform/standIns'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { maskedLoading } from '@/router/loading'
import { toastState } from '@/router/toast'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../gateway/state'
import { moveMoney } from './moveMoney'
import { sendAndVerify } from './sendAndVerify'

vi.mock('@/router/pageFiles', () => ({ loadPage: async () => () => null, reloadWhenOutdated: () => {} }))

const lost = new RequestError({ errMsg: 'request:fail' })
const open = vi.fn(async () => {})
const withdraw = (send: () => Promise<unknown>) =>
  moveMoney(send, { what: '提现', title: '提交中...', records: { name: '提现记录', open } })

beforeEach(async () => {
  vi.clearAllMocks()
  questions.splice(0)
  toastState.text = ''
  resetStandIns()
  connectSession()
  await nav.relaunch('/pages/home/index')
})

it.each([
  ['opens the records for the same user, who has signed in again', '800001', 1],
  ['shows nothing to another user, who has signed in meanwhile', '800002', 0],
])('when the response is lost, %s', async (_, userId, expected) => {
  const user = useUserStore()
  const signIn = () => user.loginByPhone({ mobile: '13800138000', smsCode: '123456' })
  sample.set({ user: { userId: '800001' } })
  await signIn()
  await nav.push('/pages/my/withdraw')
  let lose = () => {}
  const sent = vi.fn(
    () =>
      new Promise((_, reject) => {
        lose = () => reject(lost)
      }),
  )
  const answer = withdraw(sent)
  await vi.waitFor(() => expect(sent).toHaveBeenCalled())
  user.logOut()
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/login/index'))
  sample.set({ user: { userId } })
  await signIn()
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/my/index'))
  lose()
  expect(await answer).toBeUndefined()
  expect([questions.length, open.mock.calls.length, maskedLoading()]).toEqual([expected, expected, undefined])
})

it.each([
  ['none', '网络连接失败', 0],
  ['fails', '', 1],
  ['never', '', 1],
] as const)(
  'sends the request unless the phone is certainly offline (network: %s)',
  async (network, toastText, times) => {
    setStandIns({ network })
    const send = vi.fn(async () => 'done')
    await withdraw(send)
    expect([toastState.text, send.mock.calls.length]).toEqual([toastText, times])
  },
)

it('sendAndVerify sends nothing and rejects if the phone is offline', async () => {
  setStandIns({ network: 'none' })
  const ask = vi.fn(async () => true)
  await expect(sendAndVerify(ask, ask)).rejects.toBeDefined()
  expect([toastState.text, ask.mock.calls.length]).toEqual(['网络连接失败', 0])
})
