import { type Component, ref } from 'vue'
import { retry } from '@/base/retry'
import { withTimeout } from '@/base/withTimeout'
import type { PageRoute } from './pageTable'

/** Resolves with true if the app is reloading because of the last missing file. */
let isReloading = Promise.resolve(false)

/**
 * The components of loaded pages. With these, a page is drawn immediately. Importing its file again
 * would take another frame.
 */
const loaded = new Map<PageRoute, Component>()

/** Registers a page that is already part of the app's first file. */
export function registerPage(route: PageRoute, page: Component): void {
  loaded.set(route, page)
}

async function importPage(route: PageRoute): Promise<Component> {
  try {
    const { pageImports } = await retry(() => import('./pageImports'), 2)
    const importFile = pageImports[`../${route}.vue`]
    if (!importFile) throw new Error(`pageImports.ts has no file for the page ${route}`)
    const page = (await retry(importFile, 2)).default
    loaded.set(route, page)
    return page
  } catch (error) {
    if (await isReloading) return new Promise(() => {})
    throw error
  }
}

export const loadPage = (route: PageRoute): Component | Promise<Component> => loaded.get(route) ?? importPage(route)

/** Loads the file of a page that is likely to be opened next. */
export function preparePage(route: PageRoute): void {
  importPage(route).catch(() => {})
}

/**
 * The storage key for all builds that have reloaded the app. The last one alone isn't enough: during a release, servers
 * may have different builds, and the app could reload again and again.
 */
const reloadedKey = 'reloadedFor'
const reloadedFor = (): string => sessionStorage.getItem(reloadedKey) ?? ''
/** Allows another reload when the user retries, because all servers may have the same build by then. */
export const allowReload = (): void => sessionStorage.removeItem(reloadedKey)

/**
 * Returns whether there is a newer build. If so, the start page no longer contains the name of this file, which has a
 * hash in it. Files can also fail for other reasons: Safari cancels them when the user goes to another address, and a
 * reload would bring the user back.
 */
async function isOutdated(): Promise<boolean> {
  const startPage = await fetch(location.pathname, { cache: 'no-store' })
  return startPage.ok && !(await startPage.text()).includes(import.meta.url.replace(/.*\//, ''))
}

/** True if the app should reload because of a missing file, but doesn't, because the user would lose something. */
export const isReloadPostponed = ref(false)

async function reloadIfOutdated(isBusy: () => boolean): Promise<boolean> {
  // The time limit lets the page show soon that it couldn't be loaded, even if the network hangs.
  const outdated = await withTimeout(isOutdated(), 5000).catch(() => false)
  isReloadPostponed.value = outdated && isBusy()
  if (!outdated || isReloadPostponed.value) return false
  sessionStorage.setItem(reloadedKey, reloadedFor() + import.meta.url)
  location.reload()
  return true
}

/**
 * After a release, an app that is still open requests files that no longer exist. This reloads the app to get the
 * new ones, but only once for each build, and not while `isBusy` returns true. Without a reload, the page shows
 * that it couldn't be loaded.
 */
export function reloadWhenOutdated(isBusy: () => boolean): void {
  addEventListener('vite:preloadError', () => {
    if (navigator.onLine && !reloadedFor().includes(import.meta.url)) isReloading = reloadIfOutdated(isBusy)
  })
}
