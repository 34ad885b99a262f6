import { bus } from '@/base/bus'
import { nav } from '@/router'

/** Set until the home page has looked whether it recommends something. */
export const clipboardRecommendation = { pending: false }

/** There was nothing on the clipboard: the home page may recommend something instead. */
export function clipboardRecommendTrigger(): void {
  if (nav.topRoute() !== 'pages/home/index') return
  clipboardRecommendation.pending = true
  bus.emit('clipboard-recommend:try-show')
}
