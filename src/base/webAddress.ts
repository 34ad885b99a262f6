import { safeDecode } from './text'

/**
 * Only HTTP(S) addresses may be shown inside the app. Other schemes could run scripts in it or read files of the phone.
 */
export function isWebAddress(address: string): boolean {
  try {
    return ['http:', 'https:'].includes(new URL(address).protocol)
  } catch {
    return false
  }
}

/** Decodes a web address if it is URI-encoded, as some callers pass it. */
export const plainAddress = (address: string): string => (isWebAddress(address) ? address : safeDecode(address))

/** Returns the first web address in the text, or null if there is none. For an empty text, returns an empty text. */
export function extractFirstUrl(text: string): string | null {
  if (!text) return text
  return /https?:\/\/[^\s<>(){}|\\^]*/i.exec(text)?.[0] ?? null
}
