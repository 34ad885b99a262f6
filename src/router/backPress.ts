import { shallowRef } from 'vue'

/** Answers true when it has dealt with the press itself. */
export type BackHandler = () => boolean | Promise<boolean>

interface Registered {
  handler: BackHandler
  page: string | undefined
}
let ofPages: readonly Registered[] = []
let ofOverlays: readonly Registered[] = []

/** The key of the page on top. Set by the page stack. */
export const frontPage = shallowRef<string>()

/**
 * While registered, the handler is asked before the page stack goes back; the newest one first.
 * It belongs to a page, by default to the one on top now, and isn't asked while another page is on top.
 * `overPages`: asked before all others, as what it belongs to lies over the pages. Returns the function that removes it.
 */
export function interceptBackPress(handler: BackHandler, { overPages = false, page = frontPage.value } = {}): () => void {
  const registered = { handler, page }
  if (overPages) ofOverlays = [registered, ...ofOverlays]
  else ofPages = [registered, ...ofPages]
  return () => {
    ofOverlays = ofOverlays.filter((other) => other !== registered)
    ofPages = ofPages.filter((other) => other !== registered)
  }
}

/** Whether a popup or another layer that takes the back press lies over the contents of the page on top. */
export const hasOpenLayer = (): boolean => ofPages.some(({ page }) => page === frontPage.value)

export async function backPressHandled(): Promise<boolean> {
  for (const { handler } of [...ofOverlays, ...ofPages.filter(({ page }) => page === frontPage.value)]) if (await handler()) return true
  return false
}
