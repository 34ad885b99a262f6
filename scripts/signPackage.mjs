// Signs a hot update package, so that the app accepts it:
//   node scripts/signPackage.mjs KEY.pem 3.0.3 PACKAGE SIGNED_PACKAGE
// The version has to be newer than that of the app and of all earlier hot updates.
// To create a new key: openssl ecparam -name prime256v1 -genkey -noout -out KEY.pem
// This script also prints the public key, which the build needs as VITE_UPDATE_PUBLIC_KEY.
import { createPublicKey, sign } from 'node:crypto'
import { readFileSync, writeFileSync } from 'node:fs'

const [keyFile, version, source, target] = process.argv.slice(2)
if (!target || !/^\d[\d.]{0,15}$/.test(version)) {
  throw new Error('Usage: node scripts/signPackage.mjs KEY.pem VERSION PACKAGE SIGNED_PACKAGE, the version as "3.0.3"')
}
const key = readFileSync(keyFile, 'utf8')
const content = Buffer.concat([readFileSync(source), Buffer.from(version.padEnd(16, '\0'))])
writeFileSync(target, Buffer.concat([content, sign('sha256', content, { key, dsaEncoding: 'ieee-p1363' })]))
console.log(`VITE_UPDATE_PUBLIC_KEY=${createPublicKey(key).export({ type: 'spki', format: 'der' }).toString('base64')}`)
