import { expect, test } from 'vitest'
import { targetPriceProblem } from './priceInput'

test.each([
  ['', '请输入推荐价'],
  ['12.', '请输入正确的数字'],
  ['12,34', '请输入正确的数字'],
  ['-1', '推荐价不能小于0'],
  ['0', undefined],
  ['1,234.5', undefined],
])('for the input "%s" the problem is %s', (text, problem) => expect(targetPriceProblem(text)).toBe(problem))
