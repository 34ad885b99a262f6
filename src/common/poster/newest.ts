/**
 * Draws one poster at a time and remembers the newest. The key holds all that is drawn: who asks for the poster that is being
 * drawn waits for it, who asks for another one waits until its own turn.
 */
export function newestPoster() {
  let newest: { key: string; path: string } | undefined
  let running: { key: string; path: Promise<string> } | undefined

  /** The poster, when it is there already. */
  const known = (key: string): string | undefined => (newest?.key === key ? newest.path : undefined)

  async function obtain(key: string, draw: () => Promise<string>): Promise<{ path: string; isNew: boolean }> {
    for (;;) {
      const path = known(key)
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

  return { known, obtain }
}
