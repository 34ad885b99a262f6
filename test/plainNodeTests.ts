import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'

/** Matches code that needs the environment from test/setup.ts: a page, a store, the gateway or a browser. */
const needsSetup =
  /from '(vue|pinia|axios|vant|hono|@vue|@capacitor)|\.vue'|import\.meta\.glob|\b(window|document|localStorage|sessionStorage|navigator|location)\./

interface Module {
  needsSetup: boolean
  imports: string[]
}
const modules = new Map<string, Module>()

function read(file: string): Module {
  const text = readFileSync(file, 'utf8').replace(/^import type .*/gm, '')
  const imports = [...text.matchAll(/(?:from|import|import\() ?'((?:\.|@\/)[^']*)'/g)].flatMap(([, name = '']) => {
    const path = name.startsWith('@/') ? join('src', name.slice(2)) : join(dirname(file), name)
    return [path, `${path}.ts`, join(path, 'index.ts')].filter((found) => found.endsWith('.ts') && existsSync(found))
  })
  return { needsSetup: needsSetup.test(text), imports }
}

function isPlain(file: string, seen = new Set<string>()): boolean {
  if (seen.has(file)) return true
  seen.add(file)
  const module = modules.get(file) ?? read(file)
  modules.set(file, module)
  return !module.needsSetup && module.imports.every((imported) => isPlain(imported, seen))
}

/** Returns the test files that run in plain Node, because nothing that they import, directly or indirectly, needs more. */
export const testsForPlainNode = (): string[] =>
  readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((name) => name.endsWith('.test.ts'))
    .map((name) => join('src', name))
    .filter((file) => isPlain(file))
