import { watch } from 'vue'
import { inShell } from '@/platform/shell'
import { ask, usePage } from '@/router'

/** All pages share this function, so that the user is asked only once when they leave several pages at a time. */
const mayLeave = () =>
  ask({ title: '提示', content: '还有内容没有保存，确定离开吗？', confirmText: '离开', cancelText: '继续编辑' })

/**
 * Asks the user before they leave the page, as long as `isUnsaved` returns true:
 * `useConfirmLeave(() => text.value !== '')`.
 */
export function useConfirmLeave(isUnsaved: () => boolean): void {
  const page = usePage()
  /** Makes the browser ask before it reloads or closes the app. */
  const keepOpen = (event: BeforeUnloadEvent) => {
    event.returnValue = true
  }
  // Only added while something is unsaved, because a page with a question first springs back when the
  // user swipes to leave it.
  watch(isUnsaved, (hasChanges, _, onCleanup) => {
    if (!hasChanges) return
    const stopAsking = page.confirmLeave(mayLeave)
    if (!inShell()) addEventListener('beforeunload', keepOpen)
    onCleanup(() => {
      stopAsking()
      removeEventListener('beforeunload', keepOpen)
    })
  })
}
