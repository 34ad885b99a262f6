import { inShell } from '../shell'

export interface HttpRequest {
  method: 'GET' | 'POST'
  url: string
  headers?: Record<string, string>
  /** Text; in a browser also a form. */
  body?: string | FormData
  /** In ms. */
  timeout: number
}

export interface HttpAnswer {
  status: number
  /** Text; a phone may have read JSON already. */
  body: unknown
}

const askInBrowser = async ({ url, ...request }: Omit<HttpRequest, 'timeout'>, signal: AbortSignal): Promise<HttpAnswer> => {
  const answer = await fetch(url, { ...request, redirect: 'error', signal })
  return { status: answer.status, body: await answer.text() }
}

/**
 * Sends a request with headers that only this address may read, such as the user's token: it follows no redirect. An answer with a
 * bad status is no failure; one that doesn't come in time is.
 */
export async function exchange({ timeout, ...request }: HttpRequest): Promise<HttpAnswer> {
  const expiry = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  // A phone's own requests can't be broken off.
  const late = new Promise<never>((_, fail) => {
    timer = setTimeout(() => {
      expiry.abort()
      fail(new Error('timeout'))
    }, timeout)
  })
  const answer = inShell() ? import('./native').then(({ ask }) => ask({ ...request, timeout })) : askInBrowser(request, expiry.signal)
  try {
    return await Promise.race([answer, late])
  } finally {
    clearTimeout(timer)
  }
}
