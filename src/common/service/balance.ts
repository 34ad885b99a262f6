import { bus } from '@/base/bus'

/**
 * Whatever takes money from the user's balance or his gift money, or brings it there, is sent through this:
 * `movesBalance(post('/api/…', body))`. Whoever shows the balance then asks for it anew, also after a lost answer, and after a refusal,
 * which tells that it was another one.
 */
export const movesBalance = <Answer>(request: Promise<Answer>): Promise<Answer> => request.finally(() => bus.emit('balance:moved'))
