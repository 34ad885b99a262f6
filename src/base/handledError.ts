/**
 * An error that the user needs no further message about: they have already seen why something has failed, or have
 * cancelled it. `useTapAction` ignores it. All other errors are unexpected, and are logged.
 */
export class HandledError extends Error {}

/** The user no longer waits for the result: they have gone back, left the page or signed out. */
export class CancelledError extends HandledError {}
