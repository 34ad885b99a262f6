import { isWebAddress } from '@/base/webAddress'
import { nav } from '@/router'
import type { NavigationResult } from '@/router/types'

/** What the pages that show a web page are opened with. Any further field goes on to the web page, in its query. */
export interface WebViewParams {
  /** Ends in the bare word "kzCode" where the web page wants to know who shares it. */
  url: string
  /** On the bar. */
  title?: string
  needLogin?: true
  /** The web page's own title takes the place of the one on the bar. */
  updateTitle?: boolean
  /** false: nothing stands on the bar. */
  showTitle?: boolean
  [field: string]: string | number | boolean | undefined
}

/** 'auto': without a bar, since the web page draws its own header. */
export type WebViewHost = 'index' | 'auto' | 'native'

/** Opens a web page inside the app. 'failed': the address is none of the web, so the caller's own fallback has to run. */
export const openWebPage = async (params: WebViewParams, host: WebViewHost = 'index'): Promise<NavigationResult> =>
  isWebAddress(params.url) ? nav.push(`/pages/webview/${host}`, params) : 'failed'
