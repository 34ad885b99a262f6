import { useEventListener } from '@vueuse/core'
import type { Ref } from 'vue'
import type { Page } from './page'
import type { PageStack } from './pageStack'

/** Where a swipe has to begin, in px from the left edge. */
const edge = 24

/** A swipe from the left edge pulls the page aside; let go past a third of the width, or quickly, it goes back. */
export function useSwipeBack(layer: Ref<HTMLElement | null>, page: Page, { state, top, nav }: PageStack): void {
  let begin: { x: number; y: number; time: number } | undefined
  let pulling = false

  /** What covers the page while the user waits doesn't hold back who wants to leave. */
  const isOnPage = (target: EventTarget | null): boolean =>
    target instanceof Element && (layer.value!.contains(target) || target.closest('.loading-mask, .page-waiting') !== null)
  const listen = <Type extends 'touchstart' | 'touchmove' | 'touchend' | 'touchcancel'>(
    type: Type,
    act: (event: TouchEvent) => void,
  ): void => void useEventListener(window, type, act, { passive: true, capture: true })

  async function letGo(back: boolean): Promise<void> {
    pulling = false
    // A page that asks the user first stands in its place meanwhile.
    const asks = page.leaveChecks.size > 0
    if (back && !asks && (await nav.userBack()) === 'done') return
    const element = layer.value
    if (element) {
      const pulled = element.style.transform
      element.style.transform = ''
      await element
        .animate?.([{ transform: pulled }, { transform: 'none' }], { duration: 200, easing: 'ease-out' })
        .finished.catch(() => {})
      page.settled = true
    }
    if (back && asks) await nav.userBack()
  }

  listen('touchstart', ({ target, touches, timeStamp }) => {
    if (pulling) return
    const { clientX, clientY } = touches[0]!
    const mayGo = page.row.swipeBack !== false && page === top() && state.open.length > 1 && isOnPage(target)
    const able = mayGo && touches.length === 1 && clientX - layer.value!.getBoundingClientRect().left < edge
    begin = able ? { x: clientX, y: clientY, time: timeStamp } : undefined
  })
  listen('touchmove', (event) => {
    if (!begin) return
    const { clientX, clientY } = event.touches[0]!
    const across = clientX - begin.x
    if (!pulling) {
      if (Math.hypot(across, clientY - begin.y) < 8) return
      if (across < 2 * Math.abs(clientY - begin.y)) {
        begin = undefined
        return
      }
      pulling = true
      page.settled = false
    }
    // The page's own swipers keep still.
    event.stopPropagation()
    layer.value!.style.transform = `translateX(${Math.max(0, across)}px)`
  })
  listen('touchend', ({ changedTouches, timeStamp }) => {
    if (!begin || !pulling) return
    const across = changedTouches[0]!.clientX - begin.x
    const speed = across / (timeStamp - begin.time)
    void letGo(page === top() && (across > layer.value!.offsetWidth / 3 || speed > 0.5))
  })
  listen('touchcancel', () => void (pulling && letGo(false)))
}
