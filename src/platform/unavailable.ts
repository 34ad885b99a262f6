/** What this phone or browser can't do. Never a silent success: the caller's own fallback has to run. */
export class Unavailable extends Error {
  readonly code = 'UNAVAILABLE'
  constructor(what: string) {
    super(`${what} is not available here`)
  }
}

/** Tells "can't be done here" from "was tried and failed"; a plugin that the native shell lacks counts as the former. */
export const isUnavailable = (error: unknown): boolean =>
  ['UNAVAILABLE', 'UNIMPLEMENTED'].includes((error as { code?: string } | undefined)?.code ?? '')
