import { inShell } from '../shell'

/** Where the stored texts lie. Everything answers at once. */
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
      // It is full. The app goes on with what its stores hold, as on a phone.
      console.error(`${key} could not be stored`, (error as Error).message)
    }
  },
  erase: (key) => localStorage.removeItem(key),
}

let texts = browserTexts
let written: () => Promise<unknown> = async () => {}

/** The phone's key-value storage: any JSON value under a key, read and written at once. */
export const storage = {
  /** The stored value, or undefined. It may come from an older version of the app: check it before use. */
  get(key: string): unknown {
    const text = texts.read(key)
    if (text === null) return undefined
    try {
      return JSON.parse(text)
    } catch {
      console.warn(`The stored value of ${key} was damaged and is dropped`)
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

/** On a phone: reads what is stored into memory. From then on it is written through. */
export async function prepareStorage(): Promise<void> {
  if (!inShell()) return
  const native = await import('./native')
  texts = await native.openTexts()
  written = native.allWritten
}

/** Settles once every change is on disk. Whatever ends the process itself waits for it. */
export const storageWritten = async (): Promise<void> => {
  await written()
}
