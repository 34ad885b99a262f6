import type { Component } from 'vue'
import type { PageRoute } from './pageTable'

// The folders "component" hold parts of pages, but for two pages.
const files = {
  ...import.meta.glob<{ default: Component }>(['../pages/**/*.vue', '!../pages/**/component/**']),
  ...import.meta.glob<{ default: Component }>('../pages/my/cloud-billing/component/{device-buy,confirm-pay}.vue'),
}

let reloading = false

/** Importing a file again goes through the list of its style sheets each time: a tap would wait for that. */
const loaded = new Map<PageRoute, Component>()

/** null: the page isn't built yet. */
export async function loadPage(route: PageRoute): Promise<Component | null> {
  try {
    const file = files[`../${route}.vue`]
    if (!file) return null
    if (!loaded.has(route)) loaded.set(route, (await file()).default)
    return loaded.get(route)!
  } catch (error) {
    if (reloading) return new Promise(() => {})
    throw error
  }
}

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
