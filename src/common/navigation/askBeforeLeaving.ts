import { watch } from 'vue'
import { inShell } from '@/platform/shell'
import { ask, usePage } from '@/router'

/** The same for all pages: who leaves several at once is asked once. */
const mayLeave = () => ask({ title: '提示', content: '还有内容没有保存，确定离开吗？', confirmText: '离开', cancelText: '继续编辑' })

/** For a page on which the user makes something: `askBeforeLeaving(() => isUnsaved)`. As long as that holds, going back asks him first. */
export function askBeforeLeaving(isUnsaved: () => boolean): void {
  const page = usePage()
  /** In a browser: its own question, before it loads the app anew or closes it. */
  const keepOpen = (event: BeforeUnloadEvent) => {
    event.returnValue = true
  }
  // Not for good: from a swipe, a page with a question springs back first.
  watch(isUnsaved, (holds, _, onCleanup) => {
    if (!holds) return
    const end = page.confirmLeave(mayLeave)
    if (!inShell()) addEventListener('beforeunload', keepOpen)
    onCleanup(() => {
      end()
      removeEventListener('beforeunload', keepOpen)
    })
  })
}
