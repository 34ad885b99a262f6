import { withoutNullRows } from '@/common/service/nullRows'
import { getByKey } from '@/common/service/systemParam'

const kindOf = (value: unknown) => (Array.isArray(value) ? 'list' : typeof value)

/** A switch as the gateway sends it, be it a number, a text or a boolean. */
export const isOn = (value: unknown): boolean => value === true || value === 'true' || value === 1 || value === '1'

interface SettingOptions<T> {
  check?: (value: T) => boolean
  /** Operators switch this one off by its `status`: one that is set and not 1 gives the default. */
  hasStatus?: boolean
  /** Its name, for whoever has to mend one that can't be read. */
  key?: string
}

/** The setting in a reply's data: the text, `paramValue` or the record itself. What isn't of the default's kind gives the default. */
export function parseRemoteSetting<T>(data: unknown, fallback: T, { check, hasStatus, key }: SettingOptions<T> = {}): T {
  if (hasStatus && Number(Object(data).status ?? 1) !== 1) return fallback
  const sent = data && typeof data === 'object' && 'paramValue' in data ? data.paramValue : data
  if (sent === undefined || sent === null || sent === '') return fallback
  let value: unknown = sent
  let isSound = true
  if (typeof sent === 'string') {
    try {
      value = JSON.parse(sent)
    } catch {
      isSound = !/^\s*[[{]/.test(sent)
    }
    // A plain text is no JSON, or it is by chance: "2024".
    if (typeof fallback === 'string' && typeof value !== 'string') value = sent
  }
  if (typeof fallback === 'boolean') value = isOn(value)
  value = withoutNullRows(value)
  const fits = value !== null && (fallback === null || fallback === undefined || kindOf(value) === kindOf(fallback))
  const isUsed = fits && (check?.(value as T) ?? true)
  if (key && value !== null && !(isSound && isUsed)) console.warn(`The setting ${key} can't be read`)
  return isUsed ? (value as T) : fallback
}

/**
 * Reads a setting that operators keep on the gateway. Never fails: without one, or without a sound one, the default holds, and where the
 * gateway doesn't answer `ifLost`, such as what it has said last.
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

const kept = new Map<string, Promise<unknown>>()

/** The same for a setting that many ask for: the gateway is asked once while the app runs, and again only after a failure. */
export async function keptSetting<T>(key: string, fallback: T, options?: SettingOptions<T>): Promise<T> {
  const answer = kept.get(key) ?? getByKey(key).then(({ data }) => data)
  kept.set(key, answer)
  try {
    return parseRemoteSetting(await answer, fallback, { ...options, key })
  } catch {
    kept.delete(key)
    return fallback
  }
}
