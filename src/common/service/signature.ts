import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/**
 * Returns the `signature` header for a request's fields, which include its timestamp. The gateway computes the same
 * signature, so this function must change together with the gateway's. The sample gateway uses it too, and no other
 * code depends on how it works.
 */
export function signParams(fields: object, secret: string): string {
  // The fields must be signed as the gateway receives them: JSON turns dates and decimals into text.
  const arriving: [string, unknown][] = Object.entries(JSON.parse(JSON.stringify(fields)))
  const signed = new URLSearchParams(
    arriving
      .filter(([, value]) => value !== null)
      .map(([name, value]) => [name, typeof value === 'string' ? value : JSON.stringify(value)]),
  )
  signed.sort()
  return bytesToHex(hmac(sha256, utf8ToBytes(secret), utf8ToBytes(signed.toString())))
}
