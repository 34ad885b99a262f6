import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { getAppCheckConfig } from '@/common/service/homePage'
import { storage } from '@/platform/storage'
import { useAppStore, useEmergencyFlags } from './app'

vi.mock('@/common/service/homePage')

test('remembers that the same version has been started before', () => {
  storage.remove('appVersionTb')
  useAppStore().setAppVersionTb('3.0.2')
  expect(useAppStore().appVersionTb).toBe(false)
  setActivePinia(createPinia())
  useAppStore().setAppVersionTb('3.0.2')
  expect(useAppStore().appVersionTb).toBe(true)
})

test('sets all flags from the app check, and keeps them when it fails or returns no data', async () => {
  const store = useAppStore()
  const { myFlag } = useEmergencyFlags()
  vi.mocked(getAppCheckConfig).mockResolvedValueOnce({ data: { myFlag: true } })
  await store.fetchAppCheckConfig()
  vi.mocked(getAppCheckConfig).mockResolvedValueOnce({ data: undefined as never })
  await store.fetchAppCheckConfig()
  vi.mocked(getAppCheckConfig).mockRejectedValueOnce({ errMsg: 'request:fail' })
  await expect(store.fetchAppCheckConfig()).rejects.toEqual({ errMsg: 'request:fail' })
  expect(store.emergencyFlags).toEqual({ myFlag: true, orderFlag: false, notifyFlag: false })
  expect(myFlag.value).toBe(true)
})
