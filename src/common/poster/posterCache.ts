/**
 * Draws one poster at a time and caches the newest one. The key must contain everything that the poster shows. A call
 * for the poster that is being drawn waits for it, a call for another one waits for its turn.
 */
export function posterCache() {
  let newest: { key: string; path: string } | undefined
  let running: { key: string; path: Promise<string> } | undefined

  /** Returns the poster if it is the cached one. */
  const getCached = (key: string): string | undefined => (newest?.key === key ? newest.path : undefined)

  async function getOrDraw(key: string, draw: () => Promise<string>): Promise<{ path: string; isNew: boolean }> {
    for (;;) {
      const path = getCached(key)
      if (path) return { path, isNew: false }
      if (!running) break
      if (running.key === key) return { path: await running.path, isNew: false }
      await running.path.catch(() => {})
    }
    newest = undefined
    running = { key, path: draw() }
    try {
      const path = await running.path
      newest = { key, path }
      return { path, isNew: true }
    } finally {
      running = undefined
    }
  }

  return { getCached, getOrDraw }
}
