import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { toastState } from '@/router/toast'
import { refuse, useTapAction } from './tapAction'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

const click = () => new MouseEvent('click')

it('starts once for two taps, and anew after the pause', async () => {
  const action = vi.fn(async (_: Event) => {})
  const tap = useTapAction(action, { pause: 300 })
  await tap.start(click())
  await vi.advanceTimersByTimeAsync(299)
  await tap.start(click())
  expect(action).toHaveBeenCalledTimes(1)
  await vi.advanceTimersByTimeAsync(1)
  await tap.start(click())
  expect(action).toHaveBeenCalledTimes(2)
})

it('takes another row at once, but not while the first one runs', async () => {
  const action = vi.fn((_: { id: number }) => new Promise((done) => setTimeout(done, 100)))
  const tap = useTapAction(action)
  const first = tap.start({ id: 1 })
  await tap.start({ id: 2 })
  await vi.advanceTimersByTimeAsync(100)
  await first
  void tap.start({ id: 1 })
  void tap.start({ id: 2 })
  expect(action.mock.calls).toEqual([[{ id: 1 }], [{ id: 2 }]])
})

it('takes a row that the first tap has changed for the same one', async () => {
  const row = { isCollect: false }
  const favour = useTapAction(async (it: typeof row) => {
    it.isCollect = !it.isCollect
  })
  await favour.start(row)
  await favour.start(row)
  expect(row.isCollect).toBe(true)
})

it('lets a corrected form through right after it was refused', async () => {
  const form = { name: '' }
  const send = vi.fn()
  const submit = useTapAction(async () => (form.name ? send(form.name) : refuse('请填写姓名')))
  await submit.start()
  expect(toastState.text).toBe('请填写姓名')
  form.name = '栗子'
  await submit.start()
  expect(send).toHaveBeenCalledWith('栗子')
})
