import { expect, it } from 'vitest'
import { monthsWithIncome, sanitizeMonthlyIncomeInput } from './calculateTax'

it.each([
  ['12a3.4.56', '123.45'],
  ['.5', '0.5'],
  ['.', '.'],
  ['12.', '12.'],
  ['1234567.5', '1234567.5'],
  ['12345678.5', '1234567.5'],
  ['123456789.', '123456789'],
])('turns the typed text "%s" into "%s"', (text, amount) => expect(sanitizeMonthlyIncomeInput(text)).toBe(amount))

it('returns only the months that have an income', () =>
  expect(monthsWithIncome(['', '0', '500', '', '', '', '1200.5'])).toEqual([
    { month: 3, monthlyIncome: '500' },
    { month: 7, monthlyIncome: '1200.5' },
  ]))
