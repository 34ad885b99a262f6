let privacyAgreed = true

/** Functions to call once the user has agreed to the privacy policy. Each is called once. */
export const privacyWaiters: ((agreed: true) => void)[] = []

export const isPrivacyAgreed = (): boolean => privacyAgreed

/**
 * Runs `begin` now, or once the user has agreed. For everything that reads the device's ids or the
 * clipboard, or tracks the user.
 */
export function whenPrivacyAgreed(begin: () => void): void {
  if (privacyAgreed) begin()
  else privacyWaiters.push(begin)
}

/**
 * Makes the app wait for the user's consent. So far, phones don't call this: see the end of "On a phone" in README.md.
 */
export function requirePrivacyConsent(): void {
  privacyAgreed = false
}

export function agreeToPrivacy(): void {
  privacyAgreed = true
  for (const waiter of privacyWaiters.splice(0)) waiter(true)
}
