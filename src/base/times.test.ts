import { afterEach, expect, it, vi } from 'vitest'
import { ageText, dayLabel, momentLabel, readTime, spanParts, timeText } from './times'

it.each<[unknown, string]>([
  ['2027-01-02 03:04:05', '2027-01-02 03:04'],
  [' 2027/1/2 ', '2027-01-02 00:00'],
  [new Date(2027, 0, 2, 3, 4).getTime(), '2027-01-02 03:04'],
  [String(new Date(2027, 0, 2, 3, 4).getTime()), '2027-01-02 03:04'],
  ['', ''],
  [null, ''],
  ['昨天', ''],
])('formats the time %j as "%s"', (value, text) => {
  expect(timeText(value)).toBe(text)
})

it('reads time zones with and without a colon', () => {
  expect(readTime('2027-01-02T03:04:05.000+0800')?.valueOf()).toBe(Date.UTC(2027, 0, 1, 19, 4, 5))
  expect(readTime('2027-01-02T03:04:05+08:00')?.valueOf()).toBe(Date.UTC(2027, 0, 1, 19, 4, 5))
})

it('splits a time span into days, hours, minutes and seconds, and treats a negative one as 0', () => {
  expect(spanParts(90_061_000)).toEqual({ days: 1, hours: 1, allHours: 25, minutes: 1, seconds: 1 })
  expect(spanParts(-5)).toMatchObject({ allHours: 0, minutes: 0, seconds: 0 })
})

afterEach(() => {
  vi.useRealTimers()
})

it.each([
  ['2027-03-01 09:05:00', '今天', '09:05'],
  ['2027-02-28 23:59:59', '昨天', '2-28 23:59'],
  ['2026-05-19 09:05:00', '5-19', '5-19 09:05'],
  [null, '', ''],
])('on 1 March 2027, labels %s as "%s", and with its time as "%s"', (time, day, moment) => {
  vi.useFakeTimers({ now: new Date(2027, 2, 1, 0, 30) })
  expect([dayLabel(time), momentLabel(time)]).toEqual([day, moment])
})

it('shows an age in the largest whole unit', () => {
  vi.useFakeTimers({ now: new Date('2027-03-01T12:00:00') })
  const ages = [59, 60, 86_399, 30 * 86_400, 364 * 86_400, 365 * 86_400].map((seconds) =>
    ageText(Date.now() - seconds * 1000),
  )
  expect(ages).toEqual(['刚刚', '1分钟前', '23小时前', '1个月前', '12个月前', '1年前'])
  expect(ageText(null)).toBe('')
})
