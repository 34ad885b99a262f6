import { ref } from 'vue'
import { popupLock } from '@/common/popups'
import { onHide, onLoad, onShow, onUnload, usePage } from '@/router'

/**
 * For a page that lets the page beneath it show through. No popup opens while the user sees it. `onLeave` runs
 * whenever the user leaves the page, also when they switch to another app. `component/overlay-shade.vue` can
 * draw its dark background.
 */
export function useOverlay(onLeave = (): void => {}) {
  const page = usePage()
  const lock = popupLock()
  const isCardShown = ref(true)
  let isHere = false

  function enter(): void {
    lock.take()
    isHere = true
  }
  /** Runs `onLeave` only once if the page is first hidden and then closed. */
  function leave(): void {
    lock.release()
    if (isHere) onLeave()
    isHere = false
  }
  function hideCard(): void {
    isCardShown.value = false
  }

  onLoad(enter)
  onShow(enter)
  onHide(leave)
  onUnload(() => {
    leave()
    hideCard()
  })

  return {
    /** Whether the shade shows with its card. While it doesn't, the user sees only the page beneath. */
    isCardShown,
    hideCard,
    /**
     * Resolves with true once the page beneath is on top. Open another page only then:
     * `if (await close()) await jumpByType(icon)`.
     */
    async close(): Promise<boolean> {
      hideCard()
      return (await page.close()) === 'done'
    },
  }
}
