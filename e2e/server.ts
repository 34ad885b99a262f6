import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build, createServer, preview } from 'vite'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    appAddress: string
    /** The folder that contains the built app. */
    builtApp: string
  }
}

const options = { port: 0, host: '127.0.0.1' }

/**
 * Serves the source files without a build. If one of them doesn't build, the tests that don't need it can still run.
 */
async function serveSources(reason: Error) {
  console.error(reason.message.slice(0, 500))
  // With the default cache folder, this server would delete the files that a running `npm start` has prepared.
  const server = await createServer({
    server: { ...options, hmr: false },
    cacheDir: 'node_modules/.vite-tests',
    logLevel: 'error',
  })
  return server.listen()
}

/**
 * Starts the app with its sample gateway, once for all whole-app tests. It is built first, so that it starts quickly
 * even on a busy machine. Vitest sets NODE_ENV to "test", so `import.meta.env.DEV` is true in this build: it has
 * `window.lizhou` and shows Vue's warnings.
 */
export default async function startServer({ provide }: TestProject): Promise<() => Promise<void>> {
  const outDir = mkdtempSync(join(tmpdir(), 'built-app-'))
  const server = await build({
    logLevel: 'error',
    build: { outDir, emptyOutDir: true, minify: false, cssMinify: true },
  }).then(() => preview({ preview: options, build: { outDir }, logLevel: 'error' }), serveSources)
  provide('appAddress', server.resolvedUrls!.local[0]!)
  provide('builtApp', outDir)
  return async () => {
    await server.close()
    rmSync(outDir, { recursive: true })
  }
}
