import { afterEach, expect, it } from 'vitest'
import { resetStandIns, setStandIns } from '@/platform/standIns'
import { isIos14 } from './isIos14'

afterEach(resetStandIns)

it.each([
  ['ios', '14.8', true],
  ['ios', '15.0', false],
  ['ios', '9.3', false],
  ['android', '14', false],
] as const)('%s %s: %s', (system, osVersion, expected) => {
  setStandIns({ system, osVersion })
  expect(isIos14()).toBe(expected)
})
