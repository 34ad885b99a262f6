import { bus } from '@/base/bus'
import { nav } from '@/router'

let isPending = false

/**
 * Returns true once after each trigger. The home page may still be loading when the event is emitted, so it also asks here once it is
 * ready.
 */
export function consumeClipboardRecommendTrigger(): boolean {
  const wasPending = isPending
  isPending = false
  return wasPending
}

/** Tells the home page that the clipboard is empty or can't be read, so that it can show its recommendations instead. */
export function clipboardRecommendTrigger(): void {
  if (nav.topRoute() !== 'pages/home/index') return
  isPending = true
  bus.emit('clipboard-recommend:try-show')
}
