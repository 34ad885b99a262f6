import { expect, test } from 'vitest'
import { bus } from '@/base/bus'
import { createRequestQueue } from './createRequestQueue'

test('starts each request when the previous one has succeeded or failed, and rejects it if the user has signed out by then', async () => {
  const requests = createRequestQueue()
  const started: string[] = []
  let fail = () => {}
  const first = requests.add(() => {
    started.push('save')
    return new Promise((_, reject) => {
      fail = () => reject(new Error('lost'))
    })
  })
  const second = requests.add(async () => started.push('save again'))
  const loading = requests.ended().then(() => started.push('load'))
  await Promise.resolve()
  expect(started).toEqual(['save'])
  fail()
  await expect(first).rejects.toThrow('lost')
  await Promise.all([second, loading])
  expect(started).toEqual(['save', 'save again', 'load'])

  const dropped = requests.add(async () => started.push('late'))
  bus.emit('user:gone')
  await expect(dropped).rejects.toBeDefined()
  expect(started).toHaveLength(3)
})
