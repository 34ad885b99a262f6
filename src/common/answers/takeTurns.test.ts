import { expect, test } from 'vitest'
import { bus } from '@/base/bus'
import { takeTurns } from './takeTurns'

test('each begins once the one before has ended, also by a failure, and never in another user’s name', async () => {
  const inTurn = takeTurns()
  const begun: string[] = []
  let fail = () => {}
  const first = inTurn(() => {
    begun.push('save')
    return new Promise((_, reject) => {
      fail = () => reject(new Error('lost'))
    })
  })
  const second = inTurn(async () => begun.push('save again'))
  const loading = inTurn().then(() => begun.push('load'))
  await Promise.resolve()
  expect(begun).toEqual(['save'])
  fail()
  await expect(first).rejects.toThrow('lost')
  await Promise.all([second, loading])
  expect(begun).toEqual(['save', 'save again', 'load'])

  const late = inTurn(async () => begun.push('late'))
  bus.emit('user:gone')
  await expect(late).rejects.toBeDefined()
  expect(begun).toHaveLength(3)
})
