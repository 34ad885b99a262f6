import { shallowRef } from 'vue'

/** Returns true if it has handled the back press itself. */
export type BackHandler = () => boolean | Promise<boolean>

interface Registered {
  handler: BackHandler
  page: string | undefined
}
let pageHandlers: readonly Registered[] = []
let overlayHandlers: readonly Registered[] = []

/** The key of the page on top. Set by the page stack. */
export const topPageKey = shallowRef<string>()

/**
 * Registers a handler that is called before the page stack goes back, the newest one first. It belongs to a page, by
 * default to the current top page, and isn't called while another page is on top. With `overPages`, it's called before
 * those of pages: for overlays above them. Returns a function that removes the handler.
 */
export function interceptBackPress(
  handler: BackHandler,
  { overPages = false, page = topPageKey.value } = {},
): () => void {
  const registered = { handler, page }
  if (overPages) overlayHandlers = [registered, ...overlayHandlers]
  else pageHandlers = [registered, ...pageHandlers]
  return () => {
    overlayHandlers = overlayHandlers.filter((other) => other !== registered)
    pageHandlers = pageHandlers.filter((other) => other !== registered)
  }
}

/** Returns whether the top page has an open popup, or another layer that handles the back press. */
export const hasOpenLayer = (): boolean => pageHandlers.some(({ page }) => page === topPageKey.value)

/** Calls the handlers until one of them has handled the back press. Resolves with false if none has. */
export async function handleBackPress(): Promise<boolean> {
  const topPageHandlers = pageHandlers.filter(({ page }) => page === topPageKey.value)
  for (const { handler } of [...overlayHandlers, ...topPageHandlers]) {
    if (await handler()) return true
  }
  return false
}
