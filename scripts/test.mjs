// All tests: the unit tests, then the whole app in a browser. Arguments go on to vitest.
import { spawnSync } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { getChromium } from './chromium.mjs'

const browser = getChromium()
if (!browser) console.error('Without Chromium or Chrome the whole-app tests are left out. Name one in CHROMIUM.')

const folder = mkdtempSync(join(tmpdir(), 'tests-'))
const report = join(folder, 'report.json')
const { status } = spawnSync(
  process.execPath,
  [
    'node_modules/vitest/vitest.mjs',
    'run',
    '--reporter=default',
    '--reporter=./test/retried.ts',
    '--reporter=json',
    `--outputFile.json=${report}`,
    ...(browser ? [] : ['--project', '!e2e']),
    ...process.argv.slice(2),
  ],
  { stdio: 'inherit', env: { ...process.env, CHROMIUM: browser ?? '' } },
)
let failed = status !== 0
try {
  const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, 'utf8'))
  console.log(`\n${numPassedTests} passed, ${numFailedTests} failed`)
  // None has the name that was asked for.
  if (numPassedTests + numFailedTests === 0) failed = true
} catch {
  failed = true
}
rmSync(folder, { recursive: true })
process.exitCode = failed || (!browser && process.env.CI) ? 1 : 0
