import { handedOver } from './standIns'
import { Unavailable } from './unavailable'

const hasWindows = import.meta.env.MODE !== 'test'

export const browserTakes = (link: string): boolean => /^(https?|tel|sms|mailto):/i.test(link)

/** In a browser another app is another window. For a link that no browser takes, the sample gateway's page says what the app got. */
export function openElsewhere(link: string): void {
  const address = browserTakes(link) ? link : `/sample/other-app?url=${encodeURIComponent(link)}`
  if (address !== link && !import.meta.env.DEV) throw new Unavailable('Another app')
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
  // Another site's file is shown instead of saved; that must not replace the app.
  link.target = '_blank'
  link.click()
}
