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

export function forgetLoginSms(): void {
  storage.remove(loginMobileCacheKey)
  storage.remove(loginPendingSmsTicketKey)
}
