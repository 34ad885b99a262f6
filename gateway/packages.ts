import { Hono } from 'hono'

const content = new TextEncoder().encode('栗舟示例安装包\n'.repeat(100_000))
/** By the key of VITE_UPDATE_PUBLIC_KEY's sample value. */
const signature = atob('j1cbEaTWSgeJFhzwb20sOImruWpr4fNhhLSA3kAFzrD8ZrfEFLTt28ZcrRJPpYvnL77vSGJrx1VSpEZv3hVdvA==')

/** What the version check offers to install. A package whose name begins with "altered" isn't what was signed. */
export const packages = new Hono().get('/sample/package/:name', (c) => {
  const file = new Uint8Array([...content, ...Array.from(signature, (letter) => letter.charCodeAt(0))])
  if (c.req.param('name').startsWith('altered')) file[0]! ^= 1
  return c.body(file, 200, { 'Content-Type': 'application/octet-stream', 'Content-Length': String(file.length) })
})
