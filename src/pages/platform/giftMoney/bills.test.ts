import { expect, it } from 'vitest'
import { signedAmountText } from './bills'

it.each([
  [{ bizType: 5, amount: 1234.5 }, '+1,234.50'],
  [{ bizType: '8', amount: '1234567' }, '+1,234,567.00'],
  [{ bizType: 2, amount: 999 }, '-999.00'],
  [{ bizType: 3, amount: '-20' }, '-20.00'],
  [{}, '-0.00'],
])('formats the amount of the transaction %j as "%s"', (record, text) => {
  expect(signedAmountText(record)).toBe(text)
})
