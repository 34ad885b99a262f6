import { vi } from 'vitest'

interface Taken<Body> {
  headers: Record<string, string>
  body: Body
}

/**
 * Replaces the sample gateway, which takes real time, in tests with fake timers. The keys of `answers` are parts of
 * request paths, the values are the data, `{ error }`, or a function that returns one of them. The function may also
 * reject or never resolve.
 */
export function instantGateway() {
  const requests: { url: string; init: RequestInit }[] = []
  const gateway = {
    answers: {} as Record<string, unknown>,
    /** Returns the requests to a path since the last call. */
    take<Body>(path: string): Taken<Body>[] {
      const taken = requests.filter(({ url }) => url.includes(path))
      for (const request of taken) requests.splice(requests.indexOf(request), 1)
      return taken.map(({ init }) => ({
        headers: init.headers as Record<string, string>,
        body: JSON.parse(String(init.body)),
      }))
    },
  }
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    requests.push({ url, init })
    const [, answer] = Object.entries(gateway.answers).find(([path]) => url.includes(path)) ?? []
    const data = typeof answer === 'function' ? await answer() : (answer ?? null)
    return { status: 200, text: async () => JSON.stringify(Object(data).error ? data : { error: { code: 0 }, data }) }
  })
  return gateway
}
