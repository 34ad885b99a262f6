import { storage } from '@/platform/storage'

/** The mobile that last asked for a login code; the login page fills it in. */
const loginMobileCacheKey = 'login_mobile_cache'
export const saveLoginMobile = (mobile: string): void => {
  if (mobile) storage.set(loginMobileCacheKey, mobile)
}
export const readLoginMobile = (): string => {
  const kept = storage.get(loginMobileCacheKey)
  return typeof kept === 'string' ? kept : ''
}

/** A captcha's ticket for a login code that nobody waited for any more. */
export const loginPendingSmsTicketKey = 'login_pending_sms_ticket'
const ticketLife = 300_000

export const keepLoginTicket = (mobile: string, ticket: string): void =>
  storage.set(loginPendingSmsTicketKey, { mobile, ticket, ts: Date.now() })

/** The kept ticket of this mobile, once, if it is still good. */
export function takeLoginTicket(mobile: string): string | undefined {
  const kept = storage.get(loginPendingSmsTicketKey) as { mobile?: unknown; ticket?: unknown; ts?: unknown } | null | undefined
  if (!mobile || kept?.mobile !== mobile) return
  storage.remove(loginPendingSmsTicketKey)
  if (typeof kept.ticket === 'string' && Date.now() - Number(kept.ts) <= ticketLife) return kept.ticket
}

/** How long the user waits before he can ask for another code, in ms. */
export const smsPause = 60_000
const pauseKey = (mobile: string): string => `login_mobile_sms_${mobile}`

export function keepSmsPause(mobile: string, end: number): void {
  storage.set(pauseKey(mobile), end)
  // The number doesn't stay on the phone.
  setTimeout(() => smsPauseEnd(mobile), smsPause)
}

/** When the pause of this mobile ends; it outlives the app. One that is over, or was set before the phone's clock was put back, is gone. */
export function smsPauseEnd(mobile: string): number {
  const end = storage.get(pauseKey(mobile))
  if (end === undefined) return 0
  const left = Number(end) - Date.now()
  if (left > 0 && left <= smsPause) return Number(end)
  storage.remove(pauseKey(mobile))
  return 0
}

export function forgetLoginSms(): void {
  storage.remove(loginMobileCacheKey)
  storage.remove(loginPendingSmsTicketKey)
}
