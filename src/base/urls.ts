import { safeDecode, splitAt } from './text'

export type QueryValues = Readonly<Record<string, string | number | boolean | null | undefined>>

/** Returns a query such as "a=1&b=%E4%BD%A0". Leaves out `null` and `undefined`. */
export const buildQuery = (values: QueryValues): string =>
  Object.entries(values)
    .filter(([, value]) => value !== null && value !== undefined)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&')

/**
 * Splits a route such as "pages/goods/detail?id=1" into its path and parameters. Decodes the values, because routes
 * come from the gateway or other sources outside the app. A parameter without "=" has the value undefined.
 */
export function parseRoute(route: unknown): { path: string; params: Record<string, string | undefined> } {
  if (typeof route !== 'string') return { path: '', params: {} }
  const [path, query] = splitAt(route, '?')
  const params: Record<string, string | undefined> = {}
  for (const piece of query?.split('&') ?? []) {
    const [key, value] = splitAt(piece, '=')
    if (key) params[key] = value === undefined ? undefined : safeDecode(value)
  }
  return { path, params }
}

/**
 * Parses an address of the app's own URL scheme: "rozederuv://jdAuth?state=a" gives
 * `{ platform: 'jdAuth', state: 'a' }`. `input` is a text that contains the address, or an object with such a
 * text in `url` or `path`.
 */
export function parseUrlSchemeParams(input: unknown, scheme = 'rozederuv://'): Record<string, string> {
  const { url, path } = Object(input) as { url?: unknown; path?: unknown }
  const address = String(url || path || input || '').split(scheme)[1]
  if (!address) return {}
  const [platform = '', query = ''] = address.split('?')
  const params: Record<string, string> = {}
  if (platform) params.platform = platform.replace(/^\/+|\/+$/g, '')
  try {
    for (const piece of query.split('&')) {
      const [key, value] = splitAt(piece, '=')
      if (key && value) params[decodeURIComponent(key)] = decodeURIComponent(value)
    }
  } catch (error) {
    console.error('解析 URL scheme 参数失败:', error)
    return {}
  }
  return params
}
