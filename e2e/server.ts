import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build, createServer, preview } from 'vite'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    appAddress: string
    /** Where the built app's files lie. */
    builtApp: string
  }
}

const options = { port: 0, host: '127.0.0.1' }

/** From the sources, one by one. They serve whoever needs nothing of the file that doesn't build. */
async function serveSources(reason: Error) {
  console.error(reason.message.slice(0, 500))
  // In the usual cache it would take away what a running `npm start` has prepared.
  const server = await createServer({ server: { ...options, hmr: false }, cacheDir: 'node_modules/.vite-tests', logLevel: 'error' })
  return server.listen()
}

/**
 * The app with its sample gateway, once for all whole-app tests. Built, it starts at once also on a busy machine. It is readable
 * and, unlike the one for phones, has `window.lizhou` and Vue's warnings.
 */
export default async function startServer({ provide }: TestProject): Promise<() => Promise<void>> {
  const outDir = mkdtempSync(join(tmpdir(), 'built-app-'))
  const server = await build({ logLevel: 'error', build: { outDir, emptyOutDir: true, minify: false, cssMinify: true } }).then(
    () => preview({ preview: options, build: { outDir }, logLevel: 'error' }),
    serveSources,
  )
  provide('appAddress', server.resolvedUrls!.local[0]!)
  provide('builtApp', outDir)
  return async () => {
    await server.close()
    rmSync(outDir, { recursive: true })
  }
}
