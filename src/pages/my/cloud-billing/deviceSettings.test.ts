import { afterEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { maskedLoading } from '@/router/loading'
import { saveChange, useDeviceSettings } from './deviceSettings'

afterEach(() => vi.useRealTimers())

test('loads settings after a slow change is saved, and drops a waiting change if the user has gone back', async () => {
  const order: string[] = []
  let answer = () => {}
  const answered = new Promise<void>((done) => {
    answer = done
  })
  const slow = saveChange(() => {
    order.push('sent')
    return answered.then(() => order.push('saved'))
  })
  await vi.waitFor(() => expect(order).toEqual(['sent']))
  maskedLoading()!.leave()
  const settings = effectScope().run(() => useDeviceSettings(async () => order.push('read')))!
  const loaded = settings.load()
  const next = saveChange(async () => order.push('sent again'))
  maskedLoading()!.leave()
  answer()
  await Promise.all([slow, loaded, next])
  expect(order).toEqual(['sent', 'saved', 'read'])
})

test('runs changes of a list one after another, so that each starts from the result of the previous one', async () => {
  let stored = ['一']
  const add = (word: string) =>
    saveChange(async () => {
      const known = stored
      await Promise.resolve()
      stored = [...known, word]
    })
  await Promise.all([add('二'), add('三')])
  expect(stored).toEqual(['一', '二', '三'])
})

test.each([
  ['blocks taps until the page has reloaded, so that a form opened next starts with the new values', true],
  [
    'does not report success when the user has gone back, because that would close a sheet they have opened since',
    false,
  ],
])('%s', async (_, waits) => {
  let show = () => {}
  const reload = () =>
    new Promise<void>((done) => {
      show = done
    })
  const saved = saveChange(async () => {}, { reload })
  await new Promise((done) => setTimeout(done))
  expect(maskedLoading()).toBeDefined()
  if (!waits) maskedLoading()!.leave()
  show()
  expect(await saved).toBe(waits)
  expect(maskedLoading()).toBeUndefined()
})

test('loads settings after 8 seconds although a change is still pending, and again when it is done', async () => {
  vi.useFakeTimers()
  let end = () => {}
  let stored = 'old'
  const hanging = saveChange(async () => {
    await new Promise<void>((done) => {
      end = done
    })
    stored = 'new'
  })
  await vi.advanceTimersByTimeAsync(0)
  const settings = effectScope().run(() => useDeviceSettings(async () => stored))!
  void settings.load()
  await vi.advanceTimersByTimeAsync(8000)
  expect(settings.data).toBe('old')
  end()
  await hanging
  await vi.waitFor(() => expect(settings.data).toBe('new'))
})
