import { toRaw } from 'vue'

const keys = new WeakMap<object, number>()
let last = 0

/**
 * Returns a key that stays with the row's record when the row moves in the list. Never 0, because a slot
 * treats that as a missing key.
 */
export function rowKey(item: unknown, index: number): number | string {
  const record = toRaw(item)
  // A row of several items is identified by its first item: the array may be created again, the
  // items stay the same objects.
  if (Array.isArray(record) && record.length) return rowKey(record[0], index)
  if (typeof record !== 'object' || record === null) return `at ${index}`
  if (!keys.has(record)) keys.set(record, ++last)
  return keys.get(record)!
}
