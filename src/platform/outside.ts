import { handedOver } from './standIns'
import { Unavailable } from './unavailable'

const hasWindows = import.meta.env.MODE !== 'test'

export const opensInBrowser = (link: string): boolean => /^(https?|tel|sms|mailto):/i.test(link)

/**
 * Opens a link in another window, which stands for another app. If browsers can't open the link, a page of the sample
 * gateway shows what that app would have received.
 */
export function openElsewhere(link: string): void {
  const address = opensInBrowser(link) ? link : `/sample/other-app?url=${encodeURIComponent(link)}`
  if (address !== link && !import.meta.env.DEV) throw new Unavailable('Opening another app')
  handedOver.push(link)
  if (!hasWindows) return
  const opened = window.open(address, '_blank')
  if (!opened) throw new Error('The browser blocked the window')
  opened.opener = null
}

export function saveFile(path: string): void {
  handedOver.push(path)
  if (!hasWindows) return
  const [href = '', name = ''] = path.split('#')
  const link = document.createElement('a')
  link.href = href
  link.download = name
  // Browsers open a file from another site instead of saving it. In the same window that would replace the app.
  link.target = '_blank'
  link.click()
}
