import { settings } from '@/base/settings'

const signatureLength = 64
const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' }

/**
 * A hot package ends in 64 bytes: the signature (ECDSA on P-256 with SHA-256, r and s) of all that stands before them.
 * `scripts/signPackage.mjs` writes it. What can't be checked counts as unsigned.
 */
export async function isSignedByUs(file: Uint8Array<ArrayBuffer>, publicKey = settings.updatePublicKey): Promise<boolean> {
  if (file.length <= signatureLength) return false
  try {
    const spki = Uint8Array.from(atob(publicKey), (letter) => letter.charCodeAt(0))
    const key = await crypto.subtle.importKey('spki', spki, algorithm, false, ['verify'])
    return await crypto.subtle.verify(algorithm, key, file.subarray(-signatureLength), file.subarray(0, -signatureLength))
  } catch {
    return false
  }
}
