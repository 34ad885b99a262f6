import { expect, it } from 'vitest'
import { columnsOf } from './banners'

it.each([
  [5, 5],
  ['3.9', 3],
  ['0', 4],
  [undefined, 4],
  ['many', 4],
])('a region with speed %j has %i columns', (speed, columns) => {
  expect(columnsOf([{ speed: speed as number }], 4)).toBe(columns)
})
