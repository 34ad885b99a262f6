/** An address without its protocol, as Taobao's records have them: no app and no poster can open one. */
const bareAddress = /^\/\/[\w-]+(\.[\w-]+)*\.[a-z]{2,}\/\S*$/i

/**
 * A row that the gateway has lost arrives as null, which no list expects. Among figures a null keeps its place: there it is a gap
 * in a curve. Addresses get their protocol. Every answer goes through this, so records are changed as they are, and not copied.
 */
export function withoutNullRows(value: unknown): unknown {
  if (Array.isArray(value)) {
    const rows = value.some((row) => typeof row === 'number') ? value : value.filter((row) => row !== null)
    return rows.map(withoutNullRows)
  }
  if (value && typeof value === 'object') {
    const record = value as Record<string, unknown>
    for (const name of Object.keys(record)) {
      const field = record[name]
      if (typeof field === 'object' || typeof field === 'string') record[name] = withoutNullRows(field)
    }
  }
  return typeof value === 'string' && bareAddress.test(value) ? `https:${value}` : value
}

/** What a record says. Laid over what is known already, its nulls would wipe that out: the gateway sends them for what it doesn't have. */
export const withoutNulls = <Fields extends object>(record: Fields | null | undefined): Partial<Fields> =>
  Object.fromEntries(Object.entries(record ?? {}).filter(([, value]) => value !== null)) as Partial<Fields>
