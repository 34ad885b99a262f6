import { expect, test } from 'vitest'
import { buildClipboardExcludeSet, clipboardExcludePages } from './clipboardExclude'

test('adds configured pages to the built-in ones and ignores invalid entries', () => {
  expect([...buildClipboardExcludeSet([' /pages/my/order ', 5, '', '/'])]).toEqual([
    ...clipboardExcludePages,
    'pages/my/order',
  ])
})
