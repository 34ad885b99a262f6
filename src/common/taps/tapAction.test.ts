import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { toastState } from '@/router/toast'
import { refuse, useTapAction } from './tapAction'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

const click = () => new MouseEvent('click')

it('ignores a second tap until the pause is over', async () => {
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

it('accepts a tap on another row immediately, but not while an action is running', async () => {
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

it('ignores a second tap on a row that the first tap has changed', async () => {
  const row = { isCollect: false }
  const favour = useTapAction(async (tapped: typeof row) => {
    tapped.isCollect = !tapped.isCollect
  })
  await favour.start(row)
  await favour.start(row)
  expect(row.isCollect).toBe(true)
})

it('accepts a corrected form immediately after it was refused', async () => {
  const form = { name: '' }
  const send = vi.fn()
  const submit = useTapAction(async () => (form.name ? send(form.name) : refuse('请填写姓名')))
  await submit.start()
  expect(toastState.text).toBe('请填写姓名')
  form.name = '栗子'
  await submit.start()
  expect(send).toHaveBeenCalledWith('栗子')
})
