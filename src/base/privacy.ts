let privacyAgreed = true

/** Functions to call once the user has agreed to the privacy policy. Each is called once. */
export const privacyWaiters: ((agreed: true) => void)[] = []

export const isPrivacyAgreed = (): boolean => privacyAgreed

/** Runs `begin` now, or once the user has agreed. For everything that reads the device's ids or the clipboard, or tracks the user. */
export function whenPrivacyAgreed(begin: () => void): void {
  if (privacyAgreed) begin()
  else privacyWaiters.push(begin)
}

/** Called at the start if the user hasn't agreed yet. */
export function awaitPrivacyConsent(): void {
  privacyAgreed = false
}

export function agreeToPrivacy(): void {
  privacyAgreed = true
  for (const waiter of privacyWaiters.splice(0)) waiter(true)
}
