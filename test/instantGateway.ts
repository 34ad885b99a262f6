import { vi } from 'vitest'

interface Taken<Body> {
  headers: Record<string, string>
  body: Body
}

/**
 * In place of the sample gateway, which takes real time, for tests on fake timers. Answers by a part of their address: the data, or
 * `{ error }`. A function may fail, or never answer.
 */
export function instantGateway() {
  const requests: { url: string; init: RequestInit }[] = []
  const gateway = {
    answers: {} as Record<string, unknown>,
    /** What came to an address since the last look. */
    take<Body>(path: string): Taken<Body>[] {
      const taken = requests.filter(({ url }) => url.includes(path))
      for (const request of taken) requests.splice(requests.indexOf(request), 1)
      return taken.map(({ init }) => ({ headers: init.headers as Record<string, string>, body: JSON.parse(String(init.body)) }))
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
