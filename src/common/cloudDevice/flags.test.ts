import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { sample } from '../../../gateway/state'
import { watchRequest } from '../../../test/watchRequest'
import { hasSeveralSources } from './flags'

test('sends one request for all callers, and another one only after a failure', async () => {
  setActivePinia(createPinia())
  const path = '/api/vov/sourceGroupRelation/getOldNewFlag'
  const requests = watchRequest(path)
  sample.set({ failures: { [path]: 500 } })
  await expect(hasSeveralSources()).rejects.toBeTruthy()
  sample.set({ failures: {} })
  expect(await Promise.all([hasSeveralSources(), hasSeveralSources()])).toEqual([false, false])
  expect(await hasSeveralSources()).toBe(false)
  expect(requests()).toHaveLength(2)
})
