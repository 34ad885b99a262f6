/** Fails with this message when the answer takes longer. A late answer is dropped. */
export function within<T>(limit: number, message: string, answer: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout>
  const late = new Promise<never>((_, fail) => {
    timer = setTimeout(() => fail(new Error(message)), limit)
  })
  return Promise.race([answer, late]).finally(() => clearTimeout(timer))
}
