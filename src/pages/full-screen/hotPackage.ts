import { settings } from '@/base/settings'

const versionLength = 16
const signatureLength = 64
const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' }

/**
 * Resolves with the version that is signed into a hot package, or with an empty text if the package isn't ours or can't
 * be checked. The package ends with its version (ASCII, padded with zeros), followed by the signature of everything
 * before it (ECDSA on P-256 with SHA-256, r and s). `scripts/signPackage.mjs` writes both.
 */
export async function signedVersion(
  file: Uint8Array<ArrayBuffer>,
  publicKey = settings.updatePublicKey,
): Promise<string> {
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
