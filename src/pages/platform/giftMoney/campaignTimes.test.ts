import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import {
  type CampaignTime,
  clampTimes,
  emptyTimes,
  formatCampaignTime,
  type Precision,
  timeColumns,
  timeFrom,
} from './campaignTimes'

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2027-01-10 12:30:00') })
})
afterEach(() => {
  vi.useRealTimers()
})

const time = (text: string): number => new Date(`2027-${text}`).getTime()

it.each<[string, CampaignTime, CampaignTime, CampaignTime, CampaignTime, Precision?]>([
  [
    'moves an end before its start to the start',
    time('01-12 10:00'),
    time('01-11 10:00'),
    time('01-12 10:00'),
    time('01-12 10:00'),
  ],
  ['keeps an end that fits', time('01-12 10:00'), time('01-19 10:00'), time('01-12 10:00'), time('01-19 10:00')],
  ['limits a period to seven days', time('01-12 10:00'), time('01-19 10:01'), time('01-12 10:00'), time('01-19 10:00')],
  ['moves a start before today to today', time('01-09 10:00'), null, time('01-10 00:00'), null],
  [
    'drops the minutes if only hours count',
    time('01-12 10:20'),
    time('01-12 11:59'),
    time('01-12 10:00'),
    time('01-12 11:00'),
    'hour',
  ],
])('%s', (_, issueStart, issueEnd, start, end, precision = 'minute') => {
  expect(clampTimes({ ...emptyTimes(), issueStart, issueEnd }, precision)).toEqual({
    ...emptyTimes(),
    issueStart: start,
    issueEnd: end,
  })
})

it('formats the end of a JD period as the last second of its hour', () => {
  expect([
    formatCampaignTime(time('01-12 10:20'), 'start', 'hour'),
    formatCampaignTime(time('01-12 15:00'), 'end', 'hour'),
  ]).toEqual(['2027-01-12 10:00:00', '2027-01-12 15:59:59'])
  expect(formatCampaignTime(time('01-12 10:37:20'), 'end', 'minute')).toBe('2027-01-12 10:37:00')
})

it('offers only the times between the minimum and the maximum', () => {
  const edges = (chosen: string) =>
    timeColumns(time(chosen), time('01-30 10:20'), time('02-03 08:05')).map((column) =>
      [column[0]!.text, column.at(-1)!.text].join('–'),
    )
  expect(edges('01-30 10:30')).toEqual(['2027年–2027年', '1月–2月', '30日–31日', '10时–23时', '20分–59分'])
  expect(edges('02-03 07:00')).toEqual(['2027年–2027年', '1月–2月', '1日–3日', '0时–8时', '0分–59分'])
  expect(timeColumns(time('01-30 10:59'), time('01-30 10:59'), time('02-03 08:59'), 59)[4]).toEqual([
    { text: '59分', value: 59 },
  ])
  expect(timeFrom([2027, 1, 31, 8, 0])).toBe(time('02-28 08:00'))
})
