import { jdLink } from '@/common/jumps/openInPlatformApp'
import type { WebViewHost } from '@/common/jumps/openWebPage'
import type { AuthLinks } from './authRequests'

/** How to open the place where a platform asks for the user's consent. */
export interface AuthTarget {
  /** A link that opens the platform's app. It is tried before the web page. */
  app?: string
  /** Opened when there is no link to the app, or when that link fails. */
  webPage: string
  host: WebViewHost
  /** Asks the user before the web page opens, because their phone lacks the app. */
  asksFirst: boolean
  /**
   * The web page's address is also given to the system, which opens it in the platform's app. Then the web page closes.
   */
  appTakesPage?: boolean
}

export const linkAuthTarget = ({ mobileUrl, h5Url }: AuthLinks): AuthTarget => ({
  app: mobileUrl,
  webPage: h5Url,
  host: 'index',
  asksFirst: true,
})

export function jdAuthTarget(
  url: string,
  { hasApp, isIos, isHarmony }: { hasApp: boolean; isIos: boolean; isHarmony: boolean },
): AuthTarget {
  const page = { webPage: url, host: 'native' } as const
  if (!hasApp) return { ...page, asksFirst: true }
  if (isIos || isHarmony) return { ...page, asksFirst: false, appTakesPage: !isHarmony }
  return { ...page, app: jdLink(url), asksFirst: true }
}
