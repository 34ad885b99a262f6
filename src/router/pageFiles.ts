import type { Component } from 'vue'
import type { PageRoute } from './pageTable'

// The folders "component" hold parts of pages, but for two pages.
const files = {
  ...import.meta.glob<{ default: Component }>(['../pages/**/*.vue', '!../pages/**/component/**']),
  ...import.meta.glob<{ default: Component }>('../pages/my/cloud-billing/component/{device-buy,confirm-pay}.vue'),
}

let reloading = false

/** A page that was open before is there at once: importing its file again would take another frame. */
const loaded = new Map<PageRoute, Component>()

async function importPage(route: PageRoute): Promise<Component | null> {
  try {
    const page = (await files[`../${route}.vue`]?.())?.default
    if (page) loaded.set(route, page)
    return page ?? null
  } catch (error) {
    if (reloading) return new Promise(() => {})
    throw error
  }
}

/** null: the page isn't built yet. */
export const loadPage = (route: PageRoute): Component | null | Promise<Component | null> => loaded.get(route) ?? importPage(route)

/** For a page that is likely to be opened next. */
export const preparePage = (route: PageRoute): void => void importPage(route).catch(() => {})

const reloadedKey = 'reloadedFor'

/**
 * After a release an open app asks for files that are gone. It starts anew with the new ones, once for each build: this
 * module's own address holds the build's hash. What is missing after that shows as a page that failed to load.
 */
export function reloadWhenOutdated(): void {
  addEventListener('vite:preloadError', () => {
    if (!navigator.onLine || sessionStorage.getItem(reloadedKey) === import.meta.url) return
    sessionStorage.setItem(reloadedKey, import.meta.url)
    reloading = true
    location.reload()
  })
}
