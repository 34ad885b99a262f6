import './base/olderPhones'
import 'vant/lib/index.css'
import { promiseTimeout } from '@vueuse/core'
import { prepareFirstPage } from './app/beforeFirstPage'
import { createApp } from './app/createApp'
import { loadIcons } from './app/icons'
import { prepareUiKit } from './app/uiKit'
import { insist } from './base/insist'
import { isPrivacyAgreed, whenPrivacyAgreed } from './base/privacy'
import { loadSanitizer } from './components/sanitizer'
import { askForFirstGoods } from './pages/home/homeFeed'
// Static, so that it comes with the first file; other pages load when they open.
import Home from './pages/home/index.vue'
import { preparePlatform } from './platform'
import { inShell } from './platform/shell'
import { onEveryPage, startPages } from './router'
import { keepPage, loadWithPages, preparePage } from './router/pageFiles'

/** Settles once the user sees a page, with its goods if they come within a second. One that doesn't load must not hold up the rest. */
const firstPageDrawn = (goods?: Promise<unknown>): Promise<void> =>
  new Promise((resolve) => {
    const stop = onEveryPage('show', async () => {
      stop()
      await Promise.race([goods, promiseTimeout(1000)])
      requestAnimationFrame(() => setTimeout(resolve))
    })
    setTimeout(resolve, 2000)
  })

/** A function: where "await" outside of one is unknown, nothing of the file would run. */
async function start(): Promise<void> {
  await preparePlatform()
  const app = createApp()
  prepareFirstPage()
  const isHomeFirst = /^(#\/?(pages\/home\/index)?)?$/.test(location.hash)
  const goods = isHomeFirst && isPrivacyAgreed() ? askForFirstGoods() : undefined
  keepPage('pages/home/index', Home)
  loadWithPages(prepareUiKit)
  void startPages()
  // Before the first picture: at a desktop it sets the app's width.
  if (import.meta.env.DEV) await import('./app/development')
  app.mount('#app')
  await firstPageDrawn(goods)
  void loadIcons()
  // Most taps open a goods item next.
  preparePage('pages/goods/detail')
  const { startApp } = await insist(() => import('./app/app'))
  whenPrivacyAgreed(startApp)
  // What else may be needed soon, once the first page has its own.
  setTimeout(() => {
    preparePage('pages/home/search-history')
    void prepareUiKit().catch(() => {})
    // Else the first rows with texts from outside grow once it is there.
    void loadSanitizer()
    void insist(() => import('./components/link-jump/index.vue'))
    // With these a form's pictures are chosen, looked at and sent. Loaded at the tap, they might be gone after a release.
    void insist(() => import('./components/popup/permission-modal.vue'))
    void insist(() => import('./router/picture-preview.vue'))
    if (!inShell()) void insist(() => import('./platform/files/web'))
  }, 1000)
}
void start()
