// Signs a hot package, so that the app installs it:
//   node scripts/signPackage.mjs KEY.pem PACKAGE SIGNED_PACKAGE
// A new key: openssl ecparam -name prime256v1 -genkey -noout -out KEY.pem
// The build gets its public half as VITE_UPDATE_PUBLIC_KEY, which this prints.
import { createPublicKey, sign } from 'node:crypto'
import { readFileSync, writeFileSync } from 'node:fs'

const [keyFile, source, target] = process.argv.slice(2)
if (!target) throw new Error('Usage: node scripts/signPackage.mjs KEY.pem PACKAGE SIGNED_PACKAGE')
const key = readFileSync(keyFile, 'utf8')
const content = readFileSync(source)
writeFileSync(target, Buffer.concat([content, sign('sha256', content, { key, dsaEncoding: 'ieee-p1363' })]))
console.log(`VITE_UPDATE_PUBLIC_KEY=${createPublicKey(key).export({ type: 'spki', format: 'der' }).toString('base64')}`)
