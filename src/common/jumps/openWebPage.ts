import { isWebAddress, plainAddress } from '@/base/webAddress'
import { nav, toast } from '@/router'
import type { NavigationResult } from '@/router/types'

/** What the pages that show a web page are opened with. Any further field goes on to the web page, in its query. */
export interface WebViewParams {
  /** Ends in the bare word "kzCode" where the web page wants to know who shares it. */
  url: string
  /** On the bar. */
  title?: string
  needLogin?: true
  /** Asks for the web page's own title on the bar. No view of another site's page tells it, so the `title` stays. */
  updateTitle?: boolean
  /** false: nothing stands on the bar. */
  showTitle?: boolean
  [field: string]: string | number | boolean | undefined
}

/** 'auto': without a bar, since the web page draws its own header. */
export type WebViewHost = 'index' | 'auto' | 'native'

/** Opens a web page inside the app. 'failed': the address is none of the web, which the user is told; the caller's own fallback can run. */
export async function openWebPage(params: WebViewParams, host: WebViewHost = 'index'): Promise<NavigationResult> {
  const url = plainAddress(params.url)
  if (isWebAddress(url)) return nav.push(`/pages/webview/${host}`, { ...params, url })
  toast('链接无效')
  return 'failed'
}
