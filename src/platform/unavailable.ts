/**
 * Thrown for something that this phone or browser can't do. Such functions must never seem to succeed, because callers
 * have fallbacks that run after this error.
 */
export class Unavailable extends Error {
  readonly code = 'UNAVAILABLE'
  constructor(what: string) {
    super(`${what} is not available here`)
  }
}

/**
 * Whether something failed because it isn't available here, and not for another reason. That includes plugins
 * that the native shell lacks.
 */
export const isUnavailable = (error: unknown): boolean =>
  ['UNAVAILABLE', 'UNIMPLEMENTED'].includes((error as { code?: string } | undefined)?.code ?? '')
