let privacyAgreed = true

/** Called once, with true, when the user agrees. */
export const privacyWaiters: ((agreed: true) => void)[] = []

export const isPrivacyAgreed = (): boolean => privacyAgreed

/** For whatever reads the phone's ids or its clipboard, or reports on its user: begins at once, or when he agrees. */
export function whenPrivacyAgreed(begin: () => void): void {
  if (privacyAgreed) begin()
  else privacyWaiters.push(begin)
}

/** For a start that has to ask the user first. */
export function awaitPrivacyConsent(): void {
  privacyAgreed = false
}

export function agreeToPrivacy(): void {
  privacyAgreed = true
  for (const waiter of privacyWaiters.splice(0)) waiter(true)
}
