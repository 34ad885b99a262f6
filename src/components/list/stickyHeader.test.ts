import { expect, test } from 'vitest'
import { isStuck } from './stickyHeader'

test.each([
  { elementTop: 300, scrollTop: 299.2, stuck: true },
  { elementTop: 300, scrollTop: 298.9, stuck: false },
  { elementTop: 0, scrollTop: 500, stuck: false },
  { elementTop: null, scrollTop: 256, stuck: true },
  { elementTop: null, scrollTop: 255, stuck: false },
])('returns $stuck for `elementTop` $elementTop and `scrollTop` $scrollTop', ({ stuck, ...place }) => {
  expect(isStuck({ offsetTop: 44, top: 300, ...place })).toBe(stuck)
})
