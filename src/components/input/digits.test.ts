import { expect, it } from 'vitest'
import { amountOf } from './digits'

it.each([
  ['1.2.3', '1.23'],
  ['.5', '0.5'],
  ['12.345', '12.34'],
  ['¥1,280元', '1280'],
  ['8.', '8.'],
  ['1,5', '1.5'],
  ['1。5', '1.5'],
  ['1,280，5元', '1280.5'],
  ['-5', '5'],
  ['007', '7'],
  ['01.5', '1.5'],
  ['000', '0'],
  ['元', ''],
  ['12345678901', '1234567890'],
])('turns the text "%s" into the amount "%s"', (typed, kept) => {
  expect(amountOf(typed)).toBe(kept)
})
