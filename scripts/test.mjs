// Runs all tests: first the unit tests, then the whole-app tests in a browser. Arguments are passed on to vitest.
import { spawnSync } from 'node:child_process'
import { getChromium } from './chromium.mjs'

const hasBrowser = Boolean(getChromium())
if (!hasBrowser)
  console.error(
    'The whole-app tests are skipped, because there is no Chromium or Chrome. Set CHROMIUM to the path of one.',
  )

const withoutBrowser = hasBrowser ? [] : ['--project', '!e2e']
const command = ['node_modules/vitest/vitest.mjs', 'run', ...withoutBrowser, ...process.argv.slice(2)]
const { status } = spawnSync(process.execPath, command, { stdio: 'inherit' })
// The status is null if the tests were killed. In CI, skipped tests count as a failure, too.
const isComplete = hasBrowser || !process.env.CI
process.exitCode = status === 0 && isComplete ? 0 : 1
