import { isFilled } from '@/base/isFilled'
import { cleanResponse } from '@/common/service/cleanResponse'
import { getByKey } from '@/common/service/systemParam'

const kindOf = (value: unknown) => (Array.isArray(value) ? 'list' : typeof value)

/** Whether a switch is on. The gateway sends it as a number, a text or a boolean. */
export const isOn = (value: unknown): boolean => value === true || value === 'true' || value === 1 || value === '1'

interface SettingOptions<T> {
  check?: (value: T) => boolean
  /** Operators can switch this setting off by its `status`: if that is set and isn't 1, the default is used. */
  hasStatus?: boolean
  /** The setting's key, for the warning in the console if it can't be read. */
  key?: string
}

/**
 * Reads a setting from the response's data, which is the text itself, an object with it in `paramValue`, or the parsed
 * value. Returns the default if the value isn't of the same kind as the default (a list, an object, a number …).
 */
export function parseRemoteSetting<T>(
  data: unknown,
  fallback: T,
  { check, hasStatus, key }: SettingOptions<T> = {},
): T {
  if (hasStatus && Number(Object(data).status ?? 1) !== 1) return fallback
  const raw = data && typeof data === 'object' && 'paramValue' in data ? data.paramValue : data
  if (!isFilled(raw)) return fallback
  let value: unknown = raw
  let isWellFormed = true
  if (typeof raw === 'string') {
    try {
      value = JSON.parse(raw)
    } catch {
      isWellFormed = !/^\s*[[{]/.test(raw)
    }
    // A plain text such as "2024" can be valid JSON by chance. If the default is a text, it stays one.
    if (typeof fallback === 'string' && typeof value !== 'string') value = raw
  }
  if (typeof fallback === 'boolean') value = isOn(value)
  value = cleanResponse(value)
  const fits = value !== null && (fallback === null || fallback === undefined || kindOf(value) === kindOf(fallback))
  const isUsed = fits && (check?.(value as T) ?? true)
  if (key && value !== null && !(isWellFormed && isUsed)) console.warn(`The setting ${key} can't be read`)
  return isUsed ? (value as T) : fallback
}

/**
 * Loads a setting that operators maintain on the gateway. Never rejects: returns the default if the setting is missing
 * or invalid, and `ifLost` if the request fails, for example the last known value.
 */
export async function readRemoteSetting<T>(
  key: string,
  fallback: T,
  { ifLost = fallback, ...options }: SettingOptions<T> & { ifLost?: T } = {},
): Promise<T> {
  try {
    return parseRemoteSetting((await getByKey(key)).data, fallback, { ...options, key })
  } catch {
    return ifLost
  }
}

const cache = new Map<string, Promise<unknown>>()

/** Same as `readRemoteSetting`, but cached until the app closes. Only a failed request is repeated. */
export async function cachedSetting<T>(key: string, fallback: T, options?: SettingOptions<T>): Promise<T> {
  const response = cache.get(key) ?? getByKey(key).then(({ data }) => data)
  cache.set(key, response)
  try {
    return parseRemoteSetting(await response, fallback, { ...options, key })
  } catch {
    cache.delete(key)
    return fallback
  }
}
