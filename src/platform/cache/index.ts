import { lazily } from '../lazily'
import { inShell } from '../shell'

export interface CacheContract {
  /** The size of the app's cache in bytes. Browsers don't tell. */
  measureCache(): Promise<number>
  /** Empties the cache as far as the system lets it. What `storage` and `keepFile` hold stays. */
  clearCache(): Promise<void>
}

export const { measureCache, clearCache } = lazily<CacheContract>(() => (inShell() ? import('./native') : import('./web')))
