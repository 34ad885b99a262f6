/** The states of a sign-up for the dine-and-dash programme. The user's orders have them as well. */
export const BwcSignupState = {
  signedUp: 10,
  ordered: 20,
  inReview: 30,
  refunding: 40,
  paidOut: 50,
  invalid: 90,
} as const
