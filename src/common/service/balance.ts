import { bus } from '@/base/bus'

/**
 * Wrap every request that changes the user's balance or gift money in this: `withBalanceUpdate(post('/api/…', body))`.
 * Pages that show the balance then load it again. They also do so after a failure: if the response was lost, the
 * balance may have changed, and if the request was refused, the page may have shown an outdated one.
 */
export const withBalanceUpdate = <Reply>(request: Promise<Reply>): Promise<Reply> =>
  request.finally(() => bus.emit('balance:moved'))
