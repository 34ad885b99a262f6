import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'

test('every picture that the source code refers to exists', () => {
  const sources = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(
    (file) => /\.(ts|vue|css)$/.test(file) && !file.endsWith('.test.ts'),
  )
  const named = sources.flatMap((file) =>
    [...readFileSync(join('src', file), 'utf8').matchAll(/\/static\/[\w./-]+\.\w+/g)].map(([path]) => ({ file, path })),
  )
  expect(named).not.toEqual([])
  expect(named.filter(({ path }) => !existsSync(join('public', path)))).toEqual([])
})
