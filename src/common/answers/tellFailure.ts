import { refusalOf } from '@/common/service/client'
import { toast } from '@/router'

/**
 * Tells why a request has failed that was sent with `isLossTold`. Of its refusals the client tells only those with a status of 200–299;
 * any other, such as 429 for too many requests, is told here, as a lost connection is. Without `isLossTold` this takes the place of the
 * client's "网络错误,请求超时".
 */
export function tellFailure(reason: unknown): void {
  const refusal = refusalOf(reason)
  if (refusal !== reason) toast(refusal?.hint || refusal?.msg || '网络错误,请求超时')
}
