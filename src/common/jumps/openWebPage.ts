import { isWebAddress, plainAddress } from '@/base/webAddress'
import { nav, toast } from '@/router'
import type { NavigationResult } from '@/router/types'

/** The query of the pages that show a web page. All other fields are passed on in the web page's own query. */
export interface WebViewParams {
  /** If it ends with "kzCode", the user's code is added, so that the web page knows who shares it. */
  url: string
  /** The title in the navigation bar. */
  title?: string
  needLogin?: true
  /**
   * Should show the web page's own title. It has no effect, because the app can't read the
   * title of another site's page.
   */
  updateTitle?: boolean
  /** If it is false, the navigation bar has no title. */
  showTitle?: boolean
  [field: string]: string | number | boolean | undefined
}

/** With 'auto', there is no navigation bar, because the web page has its own header. */
export type WebViewHost = 'index' | 'auto' | 'native'

/**
 * Opens a web page inside the app. If `url` isn't a web address, it shows a toast and resolves with 'failed', so that
 * the caller can run its own fallback.
 */
export async function openWebPage(params: WebViewParams, host: WebViewHost = 'index'): Promise<NavigationResult> {
  const url = plainAddress(params.url)
  if (isWebAddress(url)) return nav.push(`/pages/webview/${host}`, { ...params, url })
  toast('链接无效')
  return 'failed'
}
