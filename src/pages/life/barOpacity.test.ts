import { expect, it } from 'vitest'
import { barOpacity } from './barOpacity'

it.each([
  [0, 0],
  [-40, 0],
  [75, 0.5],
  [400, 1],
])('after scrolling by %i px, the bar over a banner has the opacity %d', (top, opacity) => {
  expect(barOpacity(top, 240, 90)).toBe(opacity)
})
it('the bar is opaque if there is no banner', () => expect(barOpacity(0, 0, 90)).toBe(1))
