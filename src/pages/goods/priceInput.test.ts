import { expect, test } from 'vitest'
import { sanitizePriceInput, targetPriceFault } from './priceInput'

test.each([
  ['01.5', '1.5'],
  ['007', '7'],
  ['0', '0'],
  ['.5', '0.5'],
  ['1.2.3', '1.23'],
  ['1.234', '1.23'],
  ['¥12a', '12'],
  ['12.', '12.'],
  ['元', ''],
  [undefined, ''],
])('of "%s" the price is "%s"', (text, price) => expect(sanitizePriceInput(text)).toBe(price))

test.each([
  ['', '请输入推荐价'],
  ['12.', '请输入正确的数字'],
  ['12,34', '请输入正确的数字'],
  ['-1', '推荐价不能小于0'],
  ['0', ''],
  ['1,234.5', ''],
])('the app answers "%s" with "%s"', (text, fault) => expect(targetPriceFault(text)).toBe(fault))
