import { inShell } from '../shell'

/** Stores texts by key. All functions are synchronous. */
export interface TextStore {
  keys(): string[]
  read(key: string): string | null
  write(key: string, text: string): void
  erase(key: string): void
}

const browserTexts: TextStore = {
  keys: () => Object.keys(localStorage),
  read: (key) => localStorage.getItem(key),
  write(key, text) {
    try {
      localStorage.setItem(key, text)
    } catch (error) {
      // The storage is full. The app continues with the data in its stores, as on a phone.
      console.error(`${key} could not be stored`, (error as Error).message)
    }
  },
  erase: (key) => localStorage.removeItem(key),
}

let texts = browserTexts
let allWritten: () => Promise<unknown> = async () => {}

/** The phone's key-value storage, for any JSON value. Reading and writing is synchronous. */
export const storage = {
  /**
   * Returns the stored value or undefined. The value may come from an older version of the app, so check it before use.
   */
  get(key: string): unknown {
    const text = texts.read(key)
    if (text === null) return undefined
    try {
      return JSON.parse(text)
    } catch {
      console.warn(`The stored value of ${key} was damaged and has been removed`)
      texts.erase(key)
      return undefined
    }
  },
  /** Undefined removes the key. */
  set(key: string, value: unknown): void {
    const text: string | undefined = JSON.stringify(value)
    if (text === undefined) texts.erase(key)
    else texts.write(key, text)
  },
  remove(key: string): void {
    texts.erase(key)
  },
  keys: (): string[] => texts.keys(),
}

/** On a phone, loads all stored values into memory. Later changes are also written to disk. */
export async function prepareStorage(): Promise<void> {
  if (!inShell()) return
  const native = await import('./native')
  texts = await native.openTextStore()
  allWritten = native.allWritten
}

/** Resolves once all changes are on disk. Await this before ending or restarting the app. */
export const storageWritten = async (): Promise<void> => {
  await allWritten()
}
