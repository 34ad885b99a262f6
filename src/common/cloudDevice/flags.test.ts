import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { sample } from '../../../gateway/state'
import { watchRequest } from '../../../test/watchRequest'
import { hasSeveralSources } from './flags'

test('asks once for all, and again only after a failure', async () => {
  setActivePinia(createPinia())
  const path = '/api/vov/sourceGroupRelation/getOldNewFlag'
  const asked = watchRequest(path)
  sample.set({ failures: { [path]: 500 } })
  await expect(hasSeveralSources()).rejects.toBeTruthy()
  sample.set({ failures: {} })
  expect(await Promise.all([hasSeveralSources(), hasSeveralSources()])).toEqual([false, false])
  expect(await hasSeveralSources()).toBe(false)
  expect(asked()).toHaveLength(2)
})
