import { useEventListener } from '@vueuse/core'
import type { Ref } from 'vue'
import type { Page } from './page'
import type { PageStack } from './pageStack'

/** The maximum distance from the left edge at which a swipe can begin, in px. */
const edge = 24

/**
 * Lets the user go back with a swipe from the left edge: by more than a third of the width, or quickly. The
 * page follows the finger.
 */
export function useSwipeBack(layer: Ref<HTMLElement | null>, page: Page, { state, top, nav }: PageStack): void {
  let begin: { x: number; y: number; time: number } | undefined
  let pulling = false

  /** Also true for what covers the page while the user waits, because they can go back then as well. */
  const isOnPage = (target: EventTarget | null): boolean =>
    target instanceof Element &&
    (layer.value!.contains(target) || target.closest('.loading-mask, .page-waiting') !== null)
  function listen(
    type: 'touchstart' | 'touchmove' | 'touchend' | 'touchcancel',
    listener: (event: TouchEvent) => void,
  ): void {
    useEventListener(window, type, listener, { passive: true, capture: true })
  }

  async function endSwipe(back: boolean): Promise<void> {
    pulling = false
    // A page that asks the user before it closes moves back to its place first.
    const hasLeaveChecks = page.leaveChecks.size > 0
    if (back && !hasLeaveChecks && (await nav.userBack()) === 'done') return
    const element = layer.value
    if (element) {
      const pulled = element.style.transform
      element.style.transform = ''
      await element
        .animate?.([{ transform: pulled }, { transform: 'none' }], { duration: 200, easing: 'ease-out' })
        .finished.catch(() => {})
      page.isMoving = false
    }
    if (back && hasLeaveChecks) await nav.userBack()
  }

  listen('touchstart', ({ target, touches, timeStamp }) => {
    if (pulling) return
    const { clientX, clientY } = touches[0]!
    const mayGo = page.row.swipeBack !== false && page === top() && state.openPages.length > 1 && isOnPage(target)
    const canBegin = mayGo && touches.length === 1 && clientX - layer.value!.getBoundingClientRect().left < edge
    begin = canBegin ? { x: clientX, y: clientY, time: timeStamp } : undefined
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
      page.isMoving = true
    }
    // Elements of the page that can be swiped themselves must not move as well.
    event.stopPropagation()
    layer.value!.style.transform = `translateX(${Math.max(0, across)}px)`
  })
  listen('touchend', ({ changedTouches, timeStamp }) => {
    if (!begin || !pulling) return
    const across = changedTouches[0]!.clientX - begin.x
    const speed = across / (timeStamp - begin.time)
    void endSwipe(page === top() && (across > layer.value!.offsetWidth / 3 || speed > 0.5))
  })
  listen('touchcancel', () => {
    if (pulling) void endSwipe(false)
  })
}
