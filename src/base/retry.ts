import { promiseTimeout } from '@vueuse/core'

/**
 * Retries with increasing delays, and immediately when the network comes back. Rejects after `tries` attempts.
 * For things that the app can't work without, such as its own script files: a weak network loses single requests,
 * and a tunnel all of them.
 */
export async function retry<T>(load: () => Promise<T>, tries = Number.POSITIVE_INFINITY): Promise<T> {
  for (let attempt = 1; ; attempt++) {
    try {
      return await load()
    } catch (error) {
      if (attempt >= tries) throw error
      const isOnline = new Promise((resolve) => addEventListener('online', resolve, { once: true }))
      await Promise.race([isOnline, promiseTimeout(250 * 2 ** attempt)])
    }
  }
}
