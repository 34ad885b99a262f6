import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/**
 * The `signature` header over a request's fields and its timestamp. The gateway computes the same, so this function
 * is exchanged together with the gateway's: the sample gateway uses it too, and nothing else knows how it works.
 */
export function signParams(fields: object, secret: string): string {
  // As they arrive: a date or a decimal travels as text.
  const arriving: [string, unknown][] = Object.entries(JSON.parse(JSON.stringify(fields)))
  const signed = new URLSearchParams(
    arriving
      .filter(([, value]) => value !== null)
      .map(([name, value]) => [name, typeof value === 'string' ? value : JSON.stringify(value)]),
  )
  signed.sort()
  return bytesToHex(hmac(sha256, utf8ToBytes(secret), utf8ToBytes(signed.toString())))
}
