import { expect, test } from 'vitest'
import { clipboardExcludePages } from '@/router/pageLists'
import { buildClipboardExcludeSet } from './clipboardExclude'

test('configured pages join the built-in ones, whatever else the setting holds', () => {
  expect([...buildClipboardExcludeSet([' /pages/my/order ', 5, '', '/'])]).toEqual([...clipboardExcludePages, 'pages/my/order'])
  expect(buildClipboardExcludeSet('pages/my/order').size).toBe(30)
})
