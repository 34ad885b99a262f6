import { bus } from '@/base/bus'
import { nav } from '@/router'

let isPending = false

/** True once for each time: the home page may have to be loaded before it can look. */
export function consumeClipboardRecommendTrigger(): boolean {
  const wasPending = isPending
  isPending = false
  return wasPending
}

/** There was nothing on the clipboard: the home page may recommend something instead. */
export function clipboardRecommendTrigger(): void {
  if (nav.topRoute() !== 'pages/home/index') return
  isPending = true
  bus.emit('clipboard-recommend:try-show')
}
