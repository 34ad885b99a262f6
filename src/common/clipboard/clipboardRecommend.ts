import { bus } from '@/base/bus'
import { nav } from '@/router'

let isPending = false

/**
 * Returns true once after each trigger. The first event only loads the popup with the recommendations. The popup then
 * asks here, because it has missed that event.
 */
export function consumeClipboardRecommendTrigger(): boolean {
  const wasPending = isPending
  isPending = false
  return wasPending
}

/**
 * Tells the home page that the clipboard is empty or can't be read, so that it can show its recommendations instead.
 */
export function clipboardRecommendTrigger(): void {
  if (nav.topRoute() !== 'pages/home/index') return
  isPending = true
  bus.emit('clipboard-recommend:try-show')
}
