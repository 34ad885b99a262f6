import { afterEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { maskedLoading } from '@/router/loading'
import { saveChange, useDeviceSettings } from './deviceSettings'

afterEach(() => vi.useRealTimers())

test('who goes back from a slow saving reads only what was saved, and what he leaves before its turn is never sent', async () => {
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

test('changes of one list never overlap: each reads it once the one before has ended', async () => {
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
  ['nothing can be tapped until the page shows the change: the button is busy as long, and what he opens begins with that', true],
  ['who has gone back from that hears of no success: it would close the sheet that he has opened since', false],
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

test('a change that hangs holds up no page for long, and the page shows how it ended', async () => {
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
  expect(settings.answer).toBe('old')
  end()
  await hanging
  await vi.waitFor(() => expect(settings.answer).toBe('new'))
})
