import { isIos } from '@/platform/system'
import { nav } from '@/router'

/** On iOS a page can stay blank: when it draws nothing within 500 ms, the app starts anew on it. */
export function guardIosBlankPage(selector: string): void {
  const page = nav.pages().at(-1)
  if (!isIos() || !page) return
  const relaunch = () => {
    // nothing is drawn in the background either
    if (document.visibilityState === 'visible') void nav.relaunch(`/${page.route}`, page.query)
  }
  // After a busy spell the frame comes right behind the timer: hence the second one.
  let timer = setTimeout(() => {
    timer = setTimeout(relaunch, 100)
  }, 500)
  requestAnimationFrame(() => {
    document.querySelector(selector)?.getBoundingClientRect()
    clearTimeout(timer)
  })
}
