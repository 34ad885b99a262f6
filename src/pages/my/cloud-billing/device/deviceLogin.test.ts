import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { deviceLogin, type LoginFlow, type LoginStatus } from './deviceLogin'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const after = <T>(ms: number, value: T) => new Promise<T>((done) => setTimeout(done, ms, value))
const waits: LoginStatus = { status: 0, expiredTime: 200 }
const scanned: LoginStatus = { ...waits, status: 1, nickname: '小舟' }
const accepted: LoginStatus = { ...scanned, status: '2' }

/** Answers in turn, of which the last stays; an Error is a failure. */
type Script = { [Step in 'start' | 'check' | 'confirm']?: unknown[] }

function play(script: Script) {
  const answers = { start: [{ uuid: 'u', image: 'code' }], check: [waits], confirm: ['done'], ...script } as Record<string, unknown[]>
  const asked: unknown[][] = []
  let running = 0
  const step =
    (name: string) =>
    async (...given: unknown[]): Promise<never> => {
      asked.push([name, ...given])
      const list = answers[name]!
      if (name === 'check') expect(running++, 'one question at a time').toBe(0)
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
  const times = (name: string) => asked.filter(([each]) => each === name).length
  return {
    login,
    flow,
    view: login.view,
    device,
    isOnline,
    verify,
    say,
    asked,
    times,
    wait: (ms: number) => vi.advanceTimersByTimeAsync(ms),
  }
}

it('leads from the code to a device that is online', async () => {
  const { view, wait, times, isOnline } = play({
    check: [waits, scanned, { ...waits, status: 4 }, scanned, accepted],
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
  ['has run out', { check: [{ ...scanned, expiredTime: 0 }] }, 1],
  ['never came', { start: [new Error()] }, 0],
  ['is refused at last', { check: [accepted], confirm: ['expired'] }, 1],
  ['would begin again for ever', { check: ['restart'] }, 2],
])('asks for another code where this one %s', async (_, script, checks) => {
  const { login, view, wait, times } = play(script)
  await wait(60_000)
  expect(view).toMatchObject({ isOpen: true, isExpired: true, isScanned: false, isStarting: false })
  expect(times('check')).toBe(checks)
  script.start = undefined
  void login.renew()
  await wait(50)
  expect(view.isStarting).toBe(true)
})

it('nothing of a login that was closed acts on the next one', async () => {
  const { login, flow, view, wait, times } = play({ check: [accepted, { ...waits, nickname: 'next' }] })
  await wait(150)
  login.close()
  void login.open(flow)
  await wait(8000)
  expect(view).toMatchObject({ isOpen: true, nickname: 'next' })
  expect(times('confirm')).toBe(0)
})

it('a lost connection is told once, and changes nothing', async () => {
  const { view, asked, wait } = play({ check: [scanned, new Error(), new Error(), scanned] })
  await wait(12_000)
  expect(view).toMatchObject({ isScanned: true, isExpired: false })
  await wait(5000)
  expect(asked.filter(([name]) => name === 'check').map(([, , isQuiet]) => isQuiet)).toEqual([false, false, true, true])
})

it('asks nothing while the user is away, and at once when he is back', async () => {
  const { login, view, wait, times } = play({ check: [waits, scanned] })
  await wait(1000)
  login.hide()
  await wait(30_000)
  expect(times('check')).toBe(1)
  login.show()
  await wait(150)
  expect(view.isScanned).toBe(true)
})

it("WeChat's page comes back after a while, and ends the code where it can't open twice", async () => {
  const { verify, view, wait, times } = play({ check: [{ authUrl: 'https://check.example/' }] })
  await wait(4000)
  expect([verify.mock.calls.length, times('check')]).toEqual([1, 2])
  verify.mockResolvedValue(false)
  await wait(30_000)
  expect(verify).toHaveBeenCalledTimes(3)
  expect(view).toMatchObject({ isOpen: true, isExpired: true })
})

it('a lost answer to the last step: the device tells', async () => {
  const { view, device, wait } = play({ check: [accepted], confirm: [new Error()] })
  device.isOnline = true
  await wait(1000)
  expect(view).toMatchObject({ isOpen: false, isExpired: false })
})

it('the last step is repeated while the dialog is open; what else it says is shown', async () => {
  const { login, wait, times, say, view } = play({ check: [accepted], confirm: ['again', 'again', { say: '请稍后再试' }] })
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
