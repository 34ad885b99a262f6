import { expect, it } from 'vitest'
import { distanceText } from './lifeDeals'

it.each([
  [999, '999m'],
  [1000, '1000m'],
  ['1001', '1.0km'],
  [1250, '1.3km'],
  [15360, '15.4km'],
  [null, '0m'],
])('formats %s metres as "%s"', (metres, text) => {
  expect(distanceText(metres)).toBe(text)
})
