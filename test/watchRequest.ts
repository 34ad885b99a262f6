import { vi } from 'vitest'
import { apiClient } from '@/common/service/client'

/**
 * Returns a function that returns the bodies of all requests to `path` since its last call:
 * `const requests = watchRequest('/api/…')`, then `requests()`.
 */
export function watchRequest<Body = Record<string, unknown>>(path: string): () => Body[] {
  const request = vi.spyOn(apiClient, 'request')
  // Another watcher or an earlier test may already have recorded calls.
  let seen = request.mock.calls.length
  return () => {
    const requests = request.mock.calls.slice(seen).flatMap(([{ url, data }]) => (url === path ? [data as Body] : []))
    seen = request.mock.calls.length
    return requests
  }
}
