import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium } from 'playwright-core'

// The headless shell comes first, because it starts and renders several times faster.
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome.exe',
]
const usualPlaces = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
]

/**
 * Returns the path of an installed Chromium or Chrome, or undefined. The environment variable
 * CHROMIUM takes precedence.
 */
export function findChromium() {
  const onPath = (process.env.PATH ?? '').split(delimiter).flatMap((folder) => names.map((name) => join(folder, name)))
  return [process.env.CHROMIUM, ...onPath, ...usualPlaces, chromium.executablePath()].find(
    (path) => path && existsSync(path),
  )
}

/**
 * Returns the path of a browser, and installs one if there is none: through Playwright or, if that fails and this
 * runs as root, through apt.
 */
export function getChromium() {
  const found = findChromium()
  if (found) return found
  console.log('No Chromium or Chrome found: trying to install one …')
  spawnSync('npx', ['playwright-core', 'install', 'chromium'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (!findChromium() && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get'))
    spawnSync('sh', ['-c', 'apt-get update -qq && apt-get install -y -qq chromium-headless-shell fonts-noto-cjk'], {
      stdio: 'inherit',
    })
  return findChromium()
}
