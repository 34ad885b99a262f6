import { clipboardExcludePages } from '@/router/pageLists'

/** The routes on which the clipboard is never read: the built-in ones and those that the operators configured. */
export function buildClipboardExcludeSet(configured: unknown): Set<string> {
  const added = (Array.isArray(configured) ? configured : [])
    .filter((entry): entry is string => typeof entry === 'string')
    .map((entry) => entry.trim().replace(/^\/+/, ''))
    .filter(Boolean)
  return new Set([...clipboardExcludePages, ...added])
}
