import 'vant/lib/index.css'
import { prepareFirstPage } from './app/beforeFirstPage'
import { createApp } from './app/createApp'
import { preparePlatform } from './platform'
import { onEveryPage, startPages } from './router'
import { preparePage } from './router/pageFiles'

/** Settles once the user sees a page. One that doesn't load must not hold up the rest. */
const firstPageDrawn = (): Promise<void> =>
  new Promise((resolve) => {
    const stop = onEveryPage('show', () => {
      stop()
      requestAnimationFrame(() => setTimeout(resolve))
    })
    setTimeout(resolve, 2000)
  })

await preparePlatform()
const app = createApp()
prepareFirstPage()
void startPages()
app.mount('#app')
if (import.meta.env.DEV) void import('./app/development')
await firstPageDrawn()
const { startApp } = await import('./app/app')
startApp()
// Once the first page has its own. Most taps open a goods item next, and then buy it.
setTimeout(() => {
  void import('./app/uiKitRest')
  preparePage('pages/goods/detail')
  void import('./components/link-jump/index.vue')
}, 1000)
