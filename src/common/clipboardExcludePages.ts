import { buildClipboardExcludeSet } from './clipboardExclude'
import { parseRemoteSetting } from './remoteSetting'
import { getByKey } from './service/systemParam'

let excludePagesCache: Set<string> | undefined
let excludePagesLoadedAt = 0
let excludePagesLastOk = true
let excludePagesLoading: Promise<Set<string>> | undefined

/** Operators write a list of pages, or a record that holds one. */
function configuredPages(data: unknown): unknown {
  const value = parseRemoteSetting<unknown>(data, null)
  // What is no JSON stays a text.
  if (typeof value === 'string' && value.trim()) console.warn('解析剪贴板排除页参数配置失败:', value)
  if (Array.isArray(value)) return value
  const { pages, excludePages } = Object(value)
  return pages ?? excludePages
}

/** Asks the gateway anew. Without its answer the built-in pages hold. */
export function loadClipboardExcludePages(): Promise<Set<string>> {
  const loading = getByKey('app.global.clipboard.excludePages')
    .then(
      ({ data }) => ({ pages: buildClipboardExcludeSet(configuredPages(data)), isOk: true }),
      () => ({ pages: buildClipboardExcludeSet([]), isOk: false }),
    )
    .then(({ pages, isOk }) => {
      excludePagesCache = pages
      excludePagesLoadedAt = Date.now()
      excludePagesLastOk = isOk
      excludePagesLoading = undefined
      return pages
    })
  excludePagesLoading = loading
  return loading
}

/** The routes on which the clipboard is never read. Never fails; an older answer is renewed for the next who asks. */
export async function getClipboardExcludePages({ force = false } = {}): Promise<Set<string>> {
  if (force || !excludePagesCache) return excludePagesLoading ?? loadClipboardExcludePages()
  const freshness = excludePagesLastOk ? 300_000 : 30_000
  if (Date.now() - excludePagesLoadedAt >= freshness && !excludePagesLoading) void loadClipboardExcludePages()
  return excludePagesCache
}
