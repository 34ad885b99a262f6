import { toRaw } from 'vue'

const keys = new WeakMap<object, number>()
let last = 0

/** Tells a row by its record, however far it moves in the list. Never 0, which a slot takes for no key. */
export function rowKey(item: unknown, index: number): number | string {
  const record = toRaw(item)
  // Several in one row: the row may be put together anew, they stay.
  if (Array.isArray(record) && record.length) return rowKey(record[0], index)
  if (typeof record !== 'object' || record === null) return `at ${index}`
  if (!keys.has(record)) keys.set(record, ++last)
  return keys.get(record)!
}
