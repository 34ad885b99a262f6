import { failureOf, refusalOf } from '@/common/service/client'
import { toast } from '@/router'

/**
 * Shows why a request that was sent with `handlesNetworkError` has failed. For such a request, the request client only
 * shows errors that came with a status of 200–299. This shows a toast for all others, such as 429 for too many
 * requests, and for a lost connection. If the request was sent without `handlesNetworkError`, the toast replaces the
 * client's "网络错误,请求超时".
 */
export function showFailure(reason: unknown): void {
  const isShownByClient = failureOf(reason).code !== undefined
  if (isShownByClient) return
  const refusal = refusalOf(reason)
  toast(refusal?.hint || refusal?.msg || '网络错误,请求超时')
}
