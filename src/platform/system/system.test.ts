import { afterEach, expect, it } from 'vitest'
import { version } from '../../../package.json'
import { resetStandIns, setStandIns } from '../standIns'
import { compareVersions, getSystemInfo, isAndroid, isIos } from '.'

afterEach(resetStandIns)

it.each([
  ['4.0', '4.0.0', 0],
  ['4.2.1', '4.0.0', 1],
  ['10.0', '4.0.0', 1],
  ['3.1.0', '4.0.0', -1],
  ['4.x.1', '4.0.1', 0],
  ['', '0.1', -1],
])('compares the version %s with %s as numbers', (a, b, result) => {
  expect(compareVersions(a, b)).toBe(result)
})

it('returns the simulated system', () => {
  expect([isAndroid(), getSystemInfo().appVersion]).toEqual([true, version])
  setStandIns({ system: 'ios', osVersion: '14.8' })
  expect([isIos(), getSystemInfo().platform, getSystemInfo().osVersion]).toEqual([true, 'ios', '14.8'])
})
