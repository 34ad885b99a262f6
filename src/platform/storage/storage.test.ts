import { afterEach, beforeEach, expect, it, vi } from 'vitest'

const disk = vi.hoisted(() => ({ preferences: new Map<string, string>(), keyStore: new Map<string, string>() }))

vi.mock('@capacitor/preferences', () => ({
  Preferences: {
    keys: async () => ({ keys: [...disk.preferences.keys()] }),
    get: async ({ key }: { key: string }) => ({ value: disk.preferences.get(key) ?? null }),
    // The first write is the slowest. It must not overwrite the later ones.
    set: async ({ key, value }: { key: string; value: string }) => {
      await new Promise((done) => setTimeout(done, value === '1' ? 20 : 0))
      disk.preferences.set(key, value)
    },
    remove: async ({ key }: { key: string }) => void disk.preferences.delete(key),
  },
}))
vi.mock('@aparajita/capacitor-secure-storage', () => ({
  KeychainAccess: {},
  SecureStorage: {
    setDefaultKeychainAccess: async () => {},
    getItem: async (key: string) => disk.keyStore.get(key) ?? null,
    setItem: async (key: string, value: string) => void disk.keyStore.set(key, value),
    removeItem: async (key: string) => void disk.keyStore.delete(key),
  },
}))

const openOnPhone = async () => {
  vi.resetModules()
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true })
  const opened = await import('.')
  await opened.prepareStorage()
  return opened
}

beforeEach(() => {
  localStorage.clear()
  disk.preferences.clear()
  disk.keyStore.clear()
})
afterEach(() => vi.unstubAllGlobals())

it('stores any JSON value, and removes only the damaged ones', async () => {
  const { storage } = await import('.')
  localStorage.setItem('damaged', '{"a":')
  storage.set('list', [1, { name: '栗' }])
  storage.set('empty', '')
  expect([storage.get('damaged'), storage.get('list'), storage.get('empty'), storage.get('never')]).toEqual([
    undefined,
    [1, { name: '栗' }],
    '',
    undefined,
  ])
  expect(storage.keys().sort()).toEqual(['empty', 'list'])
})

it('does not throw when the storage is full, and logs no values', async () => {
  const { storage } = await import('.')
  vi.stubGlobal('localStorage', {
    setItem() {
      throw new DOMException('The quota has been exceeded')
    },
  })
  const logged = vi.spyOn(console, 'error').mockReturnValue()
  storage.set('userData', { accessToken: 'secret' })
  expect(logged).toHaveBeenCalledOnce()
  expect(JSON.stringify(logged.mock.calls)).not.toContain('secret')
})

it('reads a phone’s values synchronously after the start, and writes the newest ones to disk', async () => {
  disk.preferences.set('isFirst', '2').set('damaged', '{').set('old', '"x"')
  const { storage, storageWritten } = await openOnPhone()
  expect([storage.get('isFirst'), storage.get('damaged')]).toEqual([2, undefined])

  storage.set('count', 1)
  storage.set('count', 3)
  storage.remove('old')
  expect(storage.get('count')).toBe(3)
  await storageWritten()
  expect([...disk.preferences].sort()).toEqual([
    ['count', '3'],
    ['isFirst', '2'],
  ])
})

it('stores the access token only in the phone’s key store', async () => {
  disk.preferences.set('isFirst', '2')
  const first = await openOnPhone()
  first.storage.set('userData', { accessToken: 'secret' })
  await first.storageWritten()
  expect(disk.keyStore.get('userData')).toBe('{"accessToken":"secret"}')
  expect(JSON.stringify([...disk.preferences, localStorage.length])).not.toContain('secret')

  expect((await openOnPhone()).storage.get('userData')).toEqual({ accessToken: 'secret' })
  disk.preferences.clear()
  expect((await openOnPhone()).storage.get('userData'), 'after the app was deleted and installed again').toBeUndefined()
})
