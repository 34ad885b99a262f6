import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { isSuperPkgSwitchShown } from './useConversion'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2027, 0, 15, 12) }))
afterEach(() => void vi.useRealTimers())

it.each<[unknown, boolean]>([
  [true, true],
  [null, false],
  ['yes', false],
  [{ show: false }, false],
  [{ show: true, beginDate: '', endDate: '' }, true],
  [{ show: 'true', beginDate: ' 2027-01-15 11:59:59 ' }, true],
  [{ show: true, beginDate: '2027-01-15 12:00:01' }, false],
  [{ show: true, endDate: '2027/01/15 11:59:59' }, false],
  [{ show: true, beginDate: '开始' }, false],
])('with the setting %j, the switch is shown: %s', (setting, isShown) => {
  expect(isSuperPkgSwitchShown(setting)).toBe(isShown)
})
