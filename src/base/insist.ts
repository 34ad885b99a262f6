import { promiseTimeout } from '@vueuse/core'

/**
 * For what the app can't go on without, such as its own files: a weak network loses single ones, and a tunnel all. Tries again, ever more
 * slowly, and once the network is back; after so many `tries` it fails.
 */
export async function insist<T>(load: () => Promise<T>, tries = Number.POSITIVE_INFINITY): Promise<T> {
  for (let tried = 1; ; tried++) {
    try {
      return await load()
    } catch (error) {
      if (tried >= tries) throw error
      const isBack = new Promise((resolve) => addEventListener('online', resolve, { once: true }))
      await Promise.race([isBack, promiseTimeout(250 * 2 ** tried)])
    }
  }
}
