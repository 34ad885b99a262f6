import { expect, it } from 'vitest'
import { timeSpan } from './times'

it('formats a time span', () => {
  expect(timeSpan('2027-01-02 03:04:05', new Date(2027, 10, 12, 13, 14, 15).getTime())).toBe(
    '01月02日 03:04:05~11月12日 13:14:15',
  )
})
