import { expect, test } from 'vitest'
import { targetPriceFault } from './priceInput'

test.each([
  ['', '请输入推荐价'],
  ['12.', '请输入正确的数字'],
  ['12,34', '请输入正确的数字'],
  ['-1', '推荐价不能小于0'],
  ['0', ''],
  ['1,234.5', ''],
])('for the input "%s" the error text is "%s"', (text, fault) => expect(targetPriceFault(text)).toBe(fault))
