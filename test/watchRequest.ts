import { vi } from 'vitest'
import { apiClient } from '@/common/service/client'

/** The bodies that one request was sent with since the last look: `const asked = watchRequest('/api/…')`, then `asked()`. */
export function watchRequest<Body = Record<string, unknown>>(path: string): () => Body[] {
  const request = vi.spyOn(apiClient, 'request')
  // Others may watch, too, and an earlier test may have.
  let seen = request.mock.calls.length
  return () => {
    const asked = request.mock.calls.slice(seen).flatMap(([{ url, data }]) => (url === path ? [data as Body] : []))
    seen = request.mock.calls.length
    return asked
  }
}
