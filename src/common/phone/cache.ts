import { promiseTimeout } from '@vueuse/core'
import { clearCache, measureCache } from '@/platform/cache'

const kilobyte = 1024
const megabyte = 1024 * kilobyte
const gigabyte = 1024 * megabyte

function formatCacheSize(bytes: number): string {
  if (!(bytes >= 0)) return '0 KB'
  if (bytes < kilobyte) return `${bytes} B`
  if (bytes < megabyte) return `${(bytes / kilobyte).toFixed(2)} KB`
  if (bytes < gigabyte) return `${(bytes / megabyte).toFixed(2)} MB`
  return `${(bytes / gigabyte).toFixed(2)} GB`
}

export interface CacheSize {
  /** In bytes. */
  size: number
  sizeString: string
}

export async function getCacheSize(): Promise<CacheSize> {
  const size = await measureCache().catch(() => {
    // The text is fixed, although this app has no "plus API". Users don't see it.
    throw new Error('当前环境不支持plus API')
  })
  return { size, sizeString: formatCacheSize(size) }
}

/** There is nothing to clear. The message is for the user. */
export class EmptyCacheError extends Error {}

/**
 * Clears the app's cache and resolves with what is left of it. Stored data is kept, including what is
 * written in the meantime.
 */
export async function clearCacheKeepingKeys(): Promise<CacheSize> {
  let left = await getCacheSize()
  if (left.size <= 0) throw new EmptyCacheError('缓存已清空')
  // The system frees the space gradually, and may start late.
  for (let attempt = 0; attempt < 5; attempt++) {
    const before = left.size
    await clearCache()
    await promiseTimeout(1000 + 500 * attempt)
    left = await getCacheSize()
    if (left.size < megabyte || (attempt > 0 && before - left.size < 100 * kilobyte)) break
  }
  return left
}
