import { inShell } from '../shell'

export interface HttpRequest {
  method: 'GET' | 'POST'
  url: string
  headers?: Record<string, string>
  /** A text, or in a browser also a form. */
  body?: string | FormData
  /** In ms. */
  timeout: number
}

export interface HttpResponse {
  status: number
  /** A text. Phones may return JSON that is parsed already. */
  body: unknown
}

const sendInBrowser = async (
  { url, ...request }: Omit<HttpRequest, 'timeout'>,
  signal: AbortSignal,
): Promise<HttpResponse> => {
  const response = await fetch(url, { ...request, redirect: 'error', signal })
  return { status: response.status, body: await response.text() }
}

/**
 * Sends a request whose headers are only for this URL, such as the user's token. That is why it follows no redirects.
 * Resolves for every HTTP status, and rejects if there is no response in time.
 */
export async function sendRequest({ timeout, ...request }: HttpRequest): Promise<HttpResponse> {
  const expiry = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  // Requests by the phone itself can't be cancelled, so this promise ends the waiting.
  const timedOut = new Promise<never>((_, fail) => {
    timer = setTimeout(() => {
      expiry.abort()
      fail(new Error('timeout'))
    }, timeout)
  })
  const response = inShell()
    ? import('./native').then(({ sendOnPhone }) => sendOnPhone({ ...request, timeout }))
    : sendInBrowser(request, expiry.signal)
  try {
    return await Promise.race([response, timedOut])
  } finally {
    clearTimeout(timer)
  }
}
