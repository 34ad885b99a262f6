import { expect, test } from 'vitest'
import { storage } from '@/platform/storage'
import { useSearchHistory } from './searchHistory'

test('keeps the last 20 words, newest first and without duplicates, and shares them between pages with the same key', () => {
  const start = useSearchHistory('search_tags')
  const results = useSearchHistory('search_tags')
  start.add('')
  expect(storage.get('search_tags')).toBeUndefined()
  for (let word = 1; word <= 21; word++) start.add(`词${word}`)
  results.add('词2')
  expect(start.words.value).toEqual(['词2', ...Array.from({ length: 19 }, (_, at) => `词${21 - at}`)])
  expect(useSearchHistory('search_tags').words.value).toEqual(results.words.value)
  expect(useSearchHistory('search_xy_tags').words.value).toEqual([])
  start.clear()
  expect(storage.get('search_tags')).toBeUndefined()
})
