import { safeDecode } from './text'

/** Only these are shown inside the app: any other scheme could run a script in it or read a file of the phone. */
export function isWebAddress(address: string): boolean {
  try {
    return ['http:', 'https:'].includes(new URL(address).protocol)
  } catch {
    return false
  }
}

/** Some callers write a web address URI-encoded: here it is plain. */
export const plainAddress = (address: string): string => (isWebAddress(address) ? address : safeDecode(address))

/** The first web address inside a text; null when there is none. */
export const extractFirstUrl = (text: string): string | null => text && (/https?:\/\/[^\s<>(){}|\\^]*/i.exec(text)?.[0] ?? null)
