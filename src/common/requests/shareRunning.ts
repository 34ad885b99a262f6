/**
 * Returns a function that starts `work`. Calls while it is running wait for the same run instead
 * of starting another one.
 */
export function shareRunning<T>(work: () => Promise<T>): () => Promise<T> {
  let running: Promise<T> | undefined
  return () => {
    running ??= work().finally(() => {
      running = undefined
    })
    return running
  }
}
