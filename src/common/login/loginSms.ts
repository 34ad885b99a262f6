import { storage } from '@/platform/storage'

/** The mobile number that last requested a login code. The login page fills it in. */
const loginMobileCacheKey = 'login_mobile_cache'
export const saveLoginMobile = (mobile: string): void => {
  if (mobile) storage.set(loginMobileCacheKey, mobile)
}
export const readLoginMobile = (): string => {
  const saved = storage.get(loginMobileCacheKey)
  return typeof saved === 'string' ? saved : ''
}

/**
 * A captcha ticket that arrived after the login page was closed. When the page opens again, it is
 * used to send the login code.
 */
export const loginPendingSmsTicketKey = 'login_pending_sms_ticket'
const ticketLife = 300_000

export const keepLoginTicket = (mobile: string, ticket: string): void =>
  storage.set(loginPendingSmsTicketKey, { mobile, ticket, ts: Date.now() })

/** Returns the saved ticket for this mobile number if it is still valid, and removes it. */
export function takeLoginTicket(mobile: string): string | undefined {
  const saved = storage.get(loginPendingSmsTicketKey) as
    | { mobile?: unknown; ticket?: unknown; ts?: unknown }
    | null
    | undefined
  if (!mobile || saved?.mobile !== mobile) return
  storage.remove(loginPendingSmsTicketKey)
  // The phone's clock may have been set back.
  if (typeof saved.ticket === 'string' && Math.abs(Date.now() - Number(saved.ts)) <= ticketLife) return saved.ticket
}

/** How long the user has to wait before they can request another code, in ms. */
export const smsPause = 60_000
const pauseKey = (mobile: string): string => `login_mobile_sms_${mobile}`

export function keepSmsPause(mobile: string, end: number): void {
  storage.set(pauseKey(mobile), end)
  // This removes the entry, so that the mobile number doesn't stay on the phone.
  setTimeout(() => smsPauseEnd(mobile), smsPause)
}

/**
 * When the pause for this mobile number ends, or 0 if there is none. It also applies after a restart of the app. A
 * pause is removed if it is over, or if the phone's clock has been set back since it began.
 */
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
