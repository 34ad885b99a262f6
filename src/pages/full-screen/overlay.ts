import { ref } from 'vue'
import { popupLock } from '@/common/popups'
import { onHide, onLoad, onShow, onUnload, usePage } from '@/router'

/**
 * What a page does that lies over another one, which stays visible: as long as the user sees it, no popup opens. `onLeave` runs
 * whenever he leaves it, be it for another app. Drawn by `component/overlay-shade.vue`.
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
  /** A page that closes because it was hidden is left only once. */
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
    /** What the shade shows. Without it the page beneath is all that the user sees. */
    isCardShown,
    hideCard,
    /** Answers true once the page beneath is on top. What the user chose comes then: `if (await close()) await jumpByType(icon)`. */
    async close(): Promise<boolean> {
      hideCard()
      return (await page.close()) === 'done'
    },
  }
}
