import { createServer } from 'vite'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    appAddress: string
  }
}

/** The app with its sample gateway, once for all whole-app tests: several servers would rewrite each other's prepared packages. */
export default async function startServer({ provide }: TestProject): Promise<() => Promise<void>> {
  const server = await createServer({ server: { port: 0, host: '127.0.0.1', hmr: false }, logLevel: 'error' })
  await server.listen()
  provide('appAddress', server.resolvedUrls!.local[0]!)
  return () => server.close()
}
