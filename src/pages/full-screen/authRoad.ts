import { jdLink } from '@/common/jumps/openInPlatformApp'
import type { WebViewHost } from '@/common/jumps/openWebPage'
import type { AuthLinks } from './authRequests'

/** How the user gets to where a platform asks for his consent. */
export interface AuthRoad {
  /** Opens the platform's app, which comes first. */
  app?: string
  /** In place of the app. */
  webPage: string
  host: WebViewHost
  /** Only to users who want it: their phone lacks the app. */
  asksFirst: boolean
  /** The app takes the web page's address from the system; once it has, the page goes. */
  appTakesPage?: boolean
}

export const linkRoad = ({ mobileUrl, h5Url }: AuthLinks): AuthRoad => ({
  app: mobileUrl,
  webPage: h5Url,
  host: 'index',
  asksFirst: true,
})

export function jdRoad(url: string, { hasApp, isIos, isHarmony }: { hasApp: boolean; isIos: boolean; isHarmony: boolean }): AuthRoad {
  const page = { webPage: url, host: 'native' } as const
  if (!hasApp) return { ...page, asksFirst: true }
  if (isIos || isHarmony) return { ...page, asksFirst: false, appTakesPage: !isHarmony }
  return { ...page, app: jdLink(url), asksFirst: true }
}
