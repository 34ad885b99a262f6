/** Rejects with an error of this message if the promise takes longer than `limit` ms. */
export function withTimeout<T>(limit: number, message: string, promise: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout>
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error(message)), limit)
  })
  return Promise.race([promise, timeout]).finally(() => clearTimeout(timer))
}
