import { expect, test } from 'vitest'
import { countText, moneyCut, moneyRounded } from './numbers'

test.each([
  [9999, 1, '9999'],
  [10_000, 1, '1万'],
  [12_345, 1, '1.2万'],
  [12_345, 2, '1.23万'],
  ['15555', 1, '1.6万'],
  [10_050, 2, '1.01万'],
  [99_999, 1, '10万'],
  [undefined, 1, '0'],
  ['热卖', 1, '热卖'],
])('shows the count %j with %i decimals as "%s"', (count, decimals, text) => {
  expect(countText(count, decimals)).toBe(text)
})

test('shows counts in 万 from 1000 on when a list asks for that', () => {
  expect([countText(1500, 2, 1000), countText(999, 2, 1000)]).toEqual(['0.15万', '999'])
})

test.each([
  [1.005, '1.01', '1.00'],
  ['9.999', '10.00', '9.99'],
  [null, '0.00', '0.00'],
])('shows %j yuan as "%s" when rounded and as "%s" when cut', (yuan, rounded, cut) => {
  expect([moneyRounded(yuan), moneyCut(yuan)]).toEqual([rounded, cut])
})
