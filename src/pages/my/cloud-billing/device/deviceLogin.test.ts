import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { deviceLogin, type LoginFlow, type LoginStatus } from './deviceLogin'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const after = <T>(ms: number, value: T) => new Promise<T>((done) => setTimeout(done, ms, value))
const waiting: LoginStatus = { status: 0, expiredTime: 200 }
const scanned: LoginStatus = { ...waiting, status: 1, nickname: '小舟' }
const accepted: LoginStatus = { ...scanned, status: '2' }

/** The responses to each step, in this order. The last one is repeated. An `Error` makes the step fail. */
type Script = { [Step in 'start' | 'check' | 'confirm']?: unknown[] }

function play(script: Script) {
  const answers = { start: [{ uuid: 'u', image: 'code' }], check: [waiting], confirm: ['done'], ...script } as Record<
    string,
    unknown[]
  >
  const calls: unknown[][] = []
  let running = 0
  const step =
    (name: string) =>
    async (...args: unknown[]): Promise<never> => {
      calls.push([name, ...args])
      const list = answers[name]!
      if (name === 'check') expect(running++, 'Only one check may run at a time').toBe(0)
      const answer = await after(100, list.length > 1 ? list.shift() : list[0])
      if (name === 'check') running--
      if (answer instanceof Error) throw answer
      return answer as never
    }
  const flow: LoginFlow = { start: step('start'), check: step('check'), confirm: step('confirm') }
  const device = { isOnline: false }
  const isOnline = vi.fn(async () => device.isOnline)
  const verify = vi.fn(async () => true)
  const say = vi.fn()
  const login = deviceLogin({ verify, endVerification() {}, isOnline, say })
  void login.open(flow)
  const times = (name: string) => calls.filter(([each]) => each === name).length
  return {
    login,
    flow,
    view: login.view,
    device,
    isOnline,
    verify,
    say,
    calls,
    times,
    wait: (ms: number) => vi.advanceTimersByTimeAsync(ms),
  }
}

it('shows each step of the login, and closes the dialog when it is done', async () => {
  const { view, wait, times, isOnline } = play({
    check: [waiting, scanned, { ...waiting, status: 4 }, scanned, accepted],
    confirm: [after(9000, 'done')],
  })
  await wait(1000)
  expect(view).toMatchObject({ isOpen: true, image: 'code', isPush: false, isScanned: false })
  await wait(5000)
  expect(view).toMatchObject({ isScanned: true, nickname: '小舟' })
  await wait(5000)
  expect(view).toMatchObject({ isScanned: false, isExpired: false })
  await wait(60_000)
  expect([view.isOpen, times('check'), times('confirm'), isOnline.mock.calls.length]).toEqual([false, 5, 1, 1])
})

it.each<[string, Script, checks: number]>([
  ['has expired', { check: [{ ...scanned, expiredTime: 0 }] }, 1],
  ['fails to load', { start: [new Error()] }, 0],
  ['is rejected in the last step', { check: [accepted], confirm: ['expired'] }, 1],
  ['makes the login restart repeatedly', { check: ['restart'] }, 2],
])('offers a new code when the current one %s', async (_, script, checks) => {
  const { login, view, wait, times } = play(script)
  await wait(60_000)
  expect(view).toMatchObject({ isOpen: true, isExpired: true, isScanned: false, isStarting: false })
  expect(times('check')).toBe(checks)
  void login.renew()
  await wait(50)
  expect(view.isStarting).toBe(true)
})

it('ignores late responses of a closed login after a new one has started', async () => {
  const { login, flow, view, wait, times } = play({ check: [accepted, { ...waiting, nickname: 'next' }] })
  await wait(150)
  login.close()
  void login.open(flow)
  await wait(8000)
  expect(view).toMatchObject({ isOpen: true, nickname: 'next' })
  expect(times('confirm')).toBe(0)
})

it('reports a lost connection only once, and keeps the state of the dialog', async () => {
  const { view, calls, wait } = play({ check: [scanned, new Error(), new Error(), scanned] })
  await wait(12_000)
  expect(view).toMatchObject({ isScanned: true, isExpired: false })
  await wait(5000)
  expect(calls.filter(([name]) => name === 'check').map(([, , isQuiet]) => isQuiet)).toEqual([false, false, true, true])
})

it('stops checking while the user is away, and checks immediately when they return', async () => {
  const { login, view, wait, times } = play({ check: [waiting, scanned] })
  await wait(1000)
  login.hide()
  await wait(30_000)
  expect(times('check')).toBe(1)
  login.show()
  await wait(150)
  expect(view.isScanned).toBe(true)
})

it("opens WeChat's page again after a while, and expires the code when the page fails to open twice", async () => {
  const { verify, view, wait, times } = play({ check: [{ authUrl: 'https://check.example/' }] })
  await wait(4000)
  expect([verify.mock.calls.length, times('check')]).toEqual([1, 2])
  verify.mockResolvedValue(false)
  await wait(30_000)
  expect(verify).toHaveBeenCalledTimes(3)
  expect(view).toMatchObject({ isOpen: true, isExpired: true })
})

it('checks whether the device is online when the response to the last step is lost', async () => {
  const { view, device, wait } = play({ check: [accepted], confirm: [new Error()] })
  device.isOnline = true
  await wait(1000)
  expect(view).toMatchObject({ isOpen: false, isExpired: false })
})

it('repeats the last step while the gateway requires it and the dialog is open, and shows messages from it', async () => {
  const { login, wait, times, say, view } = play({
    check: [accepted],
    confirm: ['again', 'again', { say: '请稍后再试' }],
  })
  await wait(1500)
  expect(times('confirm')).toBe(2)
  await wait(2000)
  expect(say.mock.calls).toEqual([['请稍后再试']])
  expect(view).toMatchObject({ isOpen: true, isExpired: true })

  const other = play({ check: [accepted], confirm: ['again'] })
  await wait(1500)
  other.login.close()
  await wait(9000)
  expect(other.times('confirm')).toBe(2)
  login.close()
})
