/**
 * Matches addresses without a protocol. Taobao's data contains them, and neither other apps nor posters can open them.
 */
const bareAddress = /^\/\/[\w-]+(\.[\w-]+)*\.[a-z]{2,}\/\S*$/i

/**
 * Removes null rows from lists: the gateway sends null for a row that it has lost, and no list expects that. Lists of
 * numbers keep their nulls, which are gaps in a curve. Addresses without a protocol get one. Objects are changed in
 * place, not copied, because every response goes through this function.
 */
export function cleanResponse(value: unknown): unknown {
  if (Array.isArray(value)) {
    const rows = value.some((row) => typeof row === 'number') ? value : value.filter((row) => row !== null)
    return rows.map(cleanResponse)
  }
  if (value && typeof value === 'object') {
    const record = value as Record<string, unknown>
    for (const name of Object.keys(record)) {
      const field = record[name]
      if (typeof field === 'object' || typeof field === 'string') record[name] = cleanResponse(field)
    }
  }
  return typeof value === 'string' && bareAddress.test(value) ? `https:${value}` : value
}

/**
 * Returns only the fields that aren't null. The gateway sends null for data that it doesn't have, which would overwrite
 * known values when the two are merged.
 */
export const withoutNulls = <Fields extends object>(record: Fields | null | undefined): Partial<Fields> =>
  Object.fromEntries(Object.entries(record ?? {}).filter(([, value]) => value !== null)) as Partial<Fields>
