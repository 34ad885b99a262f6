import { expect, it } from 'vitest'
import { withoutNullRows } from './nullRows'

it('drops rows that are null at any depth, but no gap among figures', () => {
  const answer = { list: [null, { pictures: ['a', null], note: null }], curve: [1, null, 3] }
  expect(withoutNullRows(answer)).toEqual({ list: [{ pictures: ['a'], note: null }], curve: [1, null, 3] })
})
