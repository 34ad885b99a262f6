import { expect, it } from 'vitest'
import { isCustomCode } from './customCode'

it.each([
  ['栗子', false],
  ['栗子店', true],
  ['栗子店的好物分享', true],
  ['栗子店的好物分享会', false],
  ['AB12C', true],
  ['栗子2店铺A', true],
  ['ab12c', false],
  ['AB12', false],
  ['AB 12C', false],
  ['ABCDE123456', false],
])('returns whether "%s" is allowed as a custom invitation code: %s', (code, fits) =>
  expect(isCustomCode(code)).toBe(fits),
)
