let privacyAgreed = true

/** Called once, with true, when the user agrees. */
export const privacyWaiters: ((agreed: true) => void)[] = []

/** Tracking and device ids wait for this. */
export const isPrivacyAgreed = (): boolean => privacyAgreed

/** For a start that has to ask the user first. */
export function awaitPrivacyConsent(): void {
  privacyAgreed = false
}

export function agreeToPrivacy(): void {
  privacyAgreed = true
  for (const waiter of privacyWaiters.splice(0)) waiter(true)
}
