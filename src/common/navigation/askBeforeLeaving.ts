import { watch } from 'vue'
import { ask, usePage } from '@/router'

/** For a page on which the user makes something: `askBeforeLeaving(() => isUnsaved)`. As long as that holds, going back asks him first. */
export function askBeforeLeaving(isUnsaved: () => boolean): void {
  const page = usePage()
  const mayLeave = () => ask({ title: '提示', content: '还有内容没有保存，确定离开吗？', confirmText: '离开', cancelText: '继续编辑' })
  watch(isUnsaved, (holds, _, onCleanup) => {
    if (holds) onCleanup(page.confirmLeave(mayLeave))
  })
}
