import { buildClipboardExcludeSet } from './clipboardExclude'
import { readRemoteSetting } from './remoteSetting'
import type { getShearPlateConfig } from './service/homePage'

/** Which texts are worth a look: asked for when the app starts, and used by the first check. */
export const shearPlateConfigPrefetch: { current?: Promise<Awaited<ReturnType<typeof getShearPlateConfig>> | undefined> } = {}

let excludePages: Promise<Set<string>> | undefined

/** The routes on which the clipboard is never read. */
export function getClipboardExcludePages(): Promise<Set<string>> {
  excludePages ??= readRemoteSetting<unknown>('app.global.clipboard.excludePages', null).then((value) =>
    buildClipboardExcludeSet(Array.isArray(value) ? value : Object(value).pages),
  )
  return excludePages
}

/** Runs whenever the app comes to the foreground. It doesn't read the clipboard yet. */
export async function handleClipboard(): Promise<void> {}
