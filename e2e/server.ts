import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build, createServer, preview } from 'vite'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    /** The built app. */
    appAddress: string
    /** The app from its sources, one by one: there a test can import what it wants to try. */
    sourceAddress: string
    /** Where the built app's files lie. */
    builtApp: string
  }
}

/**
 * The app with its sample gateway, once for all whole-app tests. Built, it starts at once also on a busy machine. It is readable
 * and, unlike the one for phones, has `window.lizhou` and Vue's warnings.
 */
export default async function startServers({ provide }: TestProject): Promise<() => Promise<void>> {
  const outDir = mkdtempSync(join(tmpdir(), 'built-app-'))
  await build({ logLevel: 'error', build: { outDir, emptyOutDir: true, minify: false, cssMinify: true } })
  const app = await preview({ preview: { port: 0, host: '127.0.0.1' }, build: { outDir }, logLevel: 'error' })
  const sources = await createServer({ server: { port: 0, host: '127.0.0.1', hmr: false }, logLevel: 'error' })
  await sources.listen()
  provide('appAddress', app.resolvedUrls!.local[0]!)
  provide('sourceAddress', sources.resolvedUrls!.local[0]!)
  provide('builtApp', outDir)
  return async () => {
    await Promise.all([app.close(), sources.close()])
    rmSync(outDir, { recursive: true })
  }
}
