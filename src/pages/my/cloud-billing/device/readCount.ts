import dayjs from 'dayjs'
import { readTime } from '@/base/times'
import { storage } from '@/platform/storage'

/**
 * The number of views to show for an article. It is made up: the phone increases it by 5 to 100, at most once an hour.
 */
export function readCount(valueKey: string, timeKey: string): number {
  const known = Number.parseInt(String(storage.get(valueKey)), 10) || 0
  const last = readTime(storage.get(timeKey))
  if (last && dayjs().diff(last) < 3_600_000) return known
  const count = known + 5 + Math.floor(Math.random() * 96)
  storage.set(valueKey, String(count))
  storage.set(timeKey, new Date().toISOString())
  return count
}
