import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { maskedLoading } from '@/router/loading'
import { saveChange, useDeviceSettings } from './deviceSettings'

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
