// Runs all tests: first the unit tests, then the whole-app tests in a browser. Arguments are passed on to vitest.
import { spawnSync } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { getChromium } from './chromium.mjs'

const browser = getChromium()
if (!browser) console.error('The whole-app tests are skipped, because there is no Chromium or Chrome. Set CHROMIUM to the path of one.')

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
  // No test matches the given name.
  if (numPassedTests + numFailedTests === 0) failed = true
} catch {
  failed = true
}
rmSync(folder, { recursive: true })
process.exitCode = failed || (!browser && process.env.CI) ? 1 : 0
