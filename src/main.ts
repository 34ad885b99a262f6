import './base/olderPhones'
import { promiseTimeout } from '@vueuse/core'
import { prepareFirstPage } from './app/beforeFirstPage'
import { createApp } from './app/createApp'
import { loadIcons } from './app/icons'
import { isPrivacyAgreed, whenPrivacyAgreed } from './base/privacy'
import { retry } from './base/retry'
import { loadSanitizer } from './components/sanitizer'
import { preloadFirstGoods } from './pages/home/homeFeed'
// Imported statically, so that it's part of the first file. Other pages are loaded when they are opened.
import Home from './pages/home/index.vue'
import { preparePlatform } from './platform'
import { inShell } from './platform/shell'
import { onEveryPage, startPages } from './router'
import { preparePage, registerPage } from './router/pageFiles'

/**
 * Resolves when the first page is visible, together with its goods if they load within a second. Also resolves after
 * two seconds, because a page that fails to load must not block the rest of the start.
 */
const firstPageDrawn = (goods?: Promise<unknown>): Promise<void> =>
  new Promise((resolve) => {
    const stop = onEveryPage('show', async () => {
      stop()
      await Promise.race([goods, promiseTimeout(1000)])
      requestAnimationFrame(() => setTimeout(resolve))
    })
    setTimeout(resolve, 2000)
  })

/** A function, because browsers without top-level `await` wouldn't run this file at all otherwise. */
async function openFirstPage(): Promise<void> {
  await preparePlatform()
  const app = createApp()
  prepareFirstPage()
  const isHomeFirst = /^(#\/?(pages\/home\/index)?)?$/.test(location.hash)
  const goods = isHomeFirst && isPrivacyAgreed() ? preloadFirstGoods() : undefined
  registerPage('pages/home/index', Home)
  void startPages()
  // This sets the app's width on a desktop, so it has to be there before anything is drawn. It is retried because
  // WebKit also rejects the import when the page is reloaded meanwhile.
  if (import.meta.env.DEV) await retry(() => import('./app/development'))
  app.mount('#app')
  await firstPageDrawn(goods)
}

async function loadRest(): Promise<void> {
  void loadIcons()
  // Most users open a goods item next.
  preparePage('pages/goods/detail')
  const { startApp } = await retry(() => import('./app/app'))
  whenPrivacyAgreed(startApp)
  // Load what else may be needed soon, after the first page has loaded what it needs itself.
  setTimeout(() => {
    preparePage('pages/home/search-history')
    // Otherwise, the first rows with texts from the gateway change their height when this has loaded.
    void loadSanitizer()
    void retry(() => import('./components/link-jump/index.vue'))
    // Forms need these to choose, preview and upload pictures. After a new release, the files might be
    // gone when the user taps.
    void retry(() => import('./components/popup/permission-modal.vue'))
    void retry(() => import('./router/picture-preview.vue'))
    if (!inShell()) void retry(() => import('./platform/files/web'))
  }, 1000)
}

openFirstPage().then(loadRest, (error: Error) => {
  // For example, because the browser doesn't let the app store anything.
  console.error(error)
  location.replace('cannot-start.html')
})
