import { KeychainAccess, SecureStorage } from '@aparajita/capacitor-secure-storage'
import { Preferences } from '@capacitor/preferences'
import type { TextStore } from '.'

/** The key of the value that contains the access token. It is saved in the system's key store. */
const secretKey = 'userData'

const texts = new Map<string, string>()
const writes = new Map<string, Promise<void>>()

const writeToDisk = async (key: string): Promise<void> => {
  const text = texts.get(key)
  if (key === secretKey) await (text === undefined ? SecureStorage.removeItem(key) : SecureStorage.setItem(key, text))
  else await (text === undefined ? Preferences.remove({ key }) : Preferences.set({ key, value: text }))
}

/** Runs one write per key at a time, each with the newest text, so that an older text can't be written last. */
const writeThrough = (key: string): void => {
  const write = (writes.get(key) ?? Promise.resolve())
    .then(() => writeToDisk(key))
    .catch((error: unknown) => console.error(`${key} could not be stored`, (error as Error).message))
  writes.set(key, write)
}

export const allWritten = (): Promise<unknown> => Promise.all(writes.values())

const readSecret = async (): Promise<void> => {
  // Makes the value readable while the phone is locked. A push notification may start the app then, and without the
  // token the user would be signed out.
  await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlock)
  const text = await SecureStorage.getItem(secretKey)
  if (text !== null) texts.set(secretKey, text)
}

export async function openTextStore(): Promise<TextStore> {
  const { keys } = await Preferences.keys()
  await Promise.all(
    keys.map(async (key) => {
      const { value } = await Preferences.get({ key })
      if (value !== null) texts.set(key, value)
    }),
  )
  try {
    // iOS keeps the key store when the app is deleted. After a new installation the previous
    // user must not be signed in.
    if (keys.length) await readSecret()
    else await SecureStorage.removeItem(secretKey)
  } catch (error) {
    console.error('The key store could not be read', (error as Error).message)
  }
  return {
    keys: () => [...texts.keys()],
    read: (key) => texts.get(key) ?? null,
    write: (key, text) => {
      texts.set(key, text)
      writeThrough(key)
    },
    erase: (key) => {
      texts.delete(key)
      writeThrough(key)
    },
  }
}
