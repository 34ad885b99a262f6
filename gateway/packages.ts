import { Hono } from 'hono'

const content = new TextEncoder().encode('栗舟示例安装包\n'.repeat(10_000))
/** Signed with the private key that belongs to the sample value of VITE_UPDATE_PUBLIC_KEY. */
const signatures = {
  '3.0.3': 'J8bE2zeWv0qy59Wf2A7fkI280f0kwpEx1DnoKn7J3DTV+ulCPPfa5Tgpe6WSQnMjMR4rrtwcgR1qSg281qURtg==',
  '3.0.1': 'TzaCTunqw1liP2pfsBhbszvbefEBfvSCGmzXoFsyxPEBfQeoI5IHwk7Xcaa0piN38HZfGP9vOYNqaflnx9fp9g==',
}

/**
 * The packages that the version check offers. If the name begins with "altered", the content doesn't match the
 * signature. If it begins with "older", the package has an older version than the app.
 */
export const packages = new Hono().get('/sample/package/:name', (c) => {
  const name = c.req.param('name')
  const version = name.startsWith('older') ? '3.0.1' : '3.0.3'
  const ending = version.padEnd(16, '\0') + atob(signatures[version])
  const file = new Uint8Array([...content, ...Array.from(ending, (letter) => letter.charCodeAt(0))])
  if (name.startsWith('altered')) file[0]! ^= 1
  return c.body(file, 200, { 'Content-Type': 'application/octet-stream', 'Content-Length': String(file.length) })
})
