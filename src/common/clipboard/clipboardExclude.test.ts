import { expect, test } from 'vitest'
import { buildClipboardExcludeSet, clipboardExcludePages } from './clipboardExclude'

test('configured pages join the built-in ones, whatever else the setting holds', () => {
  expect([...buildClipboardExcludeSet([' /pages/my/order ', 5, '', '/'])]).toEqual([...clipboardExcludePages, 'pages/my/order'])
})
