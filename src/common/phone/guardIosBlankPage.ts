import { isIos } from '@/platform/system'
import { nav } from '@/router'

/** On iOS a page can stay blank. If the page on top isn't rendered within 500 ms, this relaunches the app on it. */
export function guardIosBlankPage(selector: string): void {
  const page = nav.pages().at(-1)
  if (!isIos() || !page) return
  const relaunch = () => {
    // In the background nothing is rendered, so the page needn't be blank.
    if (document.visibilityState === 'visible') void nav.relaunch(`/${page.route}`, page.query)
  }
  // After the main thread was busy, the animation frame runs right after the timer. The second
  // timer leaves time for it.
  let timer = setTimeout(() => {
    timer = setTimeout(relaunch, 100)
  }, 500)
  requestAnimationFrame(() => {
    document.querySelector(selector)?.getBoundingClientRect()
    clearTimeout(timer)
  })
}
