import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { isSuperPkgSwitchShown, timeSpan } from './times'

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

it('formats a time span', () => {
  expect(timeSpan('2027-01-02 03:04:05', new Date(2027, 10, 12, 13, 14, 15).getTime())).toBe('01月02日 03:04:05~11月12日 13:14:15')
})
