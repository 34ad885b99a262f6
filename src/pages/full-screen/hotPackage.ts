import { settings } from '@/base/settings'

const versionLength = 16
const signatureLength = 64
const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' }

/**
 * A hot package ends in its version (ASCII, filled up with zeros) and the signature (ECDSA on P-256 with SHA-256, r and s) of
 * all that stands before it. `scripts/signPackage.mjs` writes both. Answers the version; an empty text when the package isn't
 * ours, or when that can't be checked.
 */
export async function signedVersion(file: Uint8Array<ArrayBuffer>, publicKey = settings.updatePublicKey): Promise<string> {
  const signed = file.subarray(0, -signatureLength)
  if (signed.length <= versionLength) return ''
  try {
    const spki = Uint8Array.from(atob(publicKey), (letter) => letter.charCodeAt(0))
    const key = await crypto.subtle.importKey('spki', spki, algorithm, false, ['verify'])
    const isOurs = await crypto.subtle.verify(algorithm, key, file.subarray(-signatureLength), signed)
    return isOurs ? String.fromCharCode(...signed.subarray(-versionLength)).replace(/\0+$/, '') : ''
  } catch {
    return ''
  }
}
