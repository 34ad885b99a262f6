export class TimeoutError extends Error {}

/** Rejects with a `TimeoutError` if the promise takes longer than `limit` ms. */
export function withTimeout<T>(promise: Promise<T>, limit: number, message = 'Timed out'): Promise<T> {
  let timer: ReturnType<typeof setTimeout>
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new TimeoutError(message)), limit)
  })
  return Promise.race([promise, timeout]).finally(() => clearTimeout(timer))
}
