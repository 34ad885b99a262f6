import { lazily } from '../lazily'
import { inShell } from '../shell'

export interface CacheContract {
  /** Resolves with the size of the app's cache in bytes. Browsers can't measure it. */
  measureCache(): Promise<number>
  /** Clears the cache as far as the system allows. Data in `storage` and files from `keepFile` are kept. */
  clearCache(): Promise<void>
}

export const { measureCache, clearCache } = lazily<CacheContract>(() =>
  inShell() ? import('./native') : import('./web'),
)
