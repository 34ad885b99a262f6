/** Answers true when it has dealt with the press itself. */
export type BackHandler = () => boolean | Promise<boolean>

const handlers: BackHandler[] = []

/** While registered, the handler is asked before the page stack goes back; the newest one first. Returns the function that removes it. */
export function interceptBackPress(handler: BackHandler): () => void {
  handlers.push(handler)
  return () => {
    const at = handlers.lastIndexOf(handler)
    if (at >= 0) handlers.splice(at, 1)
  }
}

export async function backPressHandled(): Promise<boolean> {
  for (const handler of [...handlers].reverse()) if (await handler()) return true
  return false
}
