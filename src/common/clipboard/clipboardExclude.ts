import { shareRunning } from '@/common/requests/shareRunning'
import { getByKey } from '@/common/service/systemParam'
import { parseRemoteSetting } from '@/common/settings/remoteSetting'
import type { PageRoute } from '@/router/pageTable'

/**
 * Pages on which the clipboard is never read and no floating icons show. A page that may show icons has
 * `ignoresClipboard` in the page table instead.
 */
export const clipboardExcludePages: readonly PageRoute[] = [
  'pages/login/index',
  'pages/login/mobile',
  'pages/verification-code/index',
  'pages/login/bind-mobile',
  'pages/login/code',
  'pages/convert-link/index',
  'pages/my/goods/bill-add',
  'pages/mid-page/editor',
  'pages/life/transfer',
  'pages/my/find-order',
  'pages/webview/native',
  'pages/webview/index',
  'pages/my/team/index',
  'pages/full-screen/update',
  'pages/full-screen/hot-update',
  'pages/goods/share',
  'pages/platform/xy-share',
  'pages/platform/lj-product',
  'pages/moment/index',
  'pages/platform/zmrs',
  'pages/platform/tb-tmgj',
  'pages/platform/tb-tbzb',
  'pages/platform/dy-dyczg',
  'pages/platform/dy-dy1yg',
  'pages/platform/dy-dycs',
  'pages/life/mt-takeout',
  'pages/life/elm',
  'pages/life/mt-hotel',
  'pages/life/travel',
  'pages/life/fz',
]

/** The routes on which the clipboard is never read: the built-in ones and those that the operators configured. */
export function buildClipboardExcludeSet(configured: unknown): Set<string> {
  const added = (Array.isArray(configured) ? configured : [])
    .filter((entry): entry is string => typeof entry === 'string')
    .map((entry) => entry.trim().replace(/^\/+/, ''))
    .filter(Boolean)
  return new Set([...clipboardExcludePages, ...added])
}

/** The setting is a list of pages, or an object that has the list in `pages` or `excludePages`. */
function configuredPages(data: unknown): unknown {
  const value = parseRemoteSetting<unknown>(data, null)
  // A value that isn't valid JSON is still a string here.
  if (typeof value === 'string' && value.trim()) console.warn('解析剪贴板排除页参数配置失败:', value)
  if (Array.isArray(value)) return value
  const { pages, excludePages } = Object(value)
  return pages ?? excludePages
}

let cached: { pages: Set<string>; loadedAt: number; isComplete: boolean } | undefined

/** Loads the configured pages from the gateway. If that fails, only the built-in ones are excluded. */
const loadClipboardExcludePages = shareRunning(async () => {
  const setting = await getByKey('app.global.clipboard.excludePages').catch(() => undefined)
  const pages = buildClipboardExcludeSet(configuredPages(setting?.data))
  cached = { pages, loadedAt: Date.now(), isComplete: setting !== undefined }
  return pages
})

/**
 * The routes on which the clipboard is never read. Never rejects. Returns the cached routes, and reloads them in the
 * background after 5 minutes, or after 30 seconds if the last request has failed.
 */
export async function getClipboardExcludePages({ force = false } = {}): Promise<Set<string>> {
  if (force || !cached) return loadClipboardExcludePages()
  const freshness = cached.isComplete ? 300_000 : 30_000
  if (Date.now() - cached.loadedAt >= freshness) void loadClipboardExcludePages()
  return cached.pages
}
