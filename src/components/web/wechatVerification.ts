import { openWebview, type Webview } from '@/platform/webview'
import { webPageAt } from './webPageAddress'

/** A script with the functions that WeChat normally provides for its own page. Here, the app provides them instead. */
const bridge = (securityInfo: string): string => `window.WeixinJSBridge = {
  invoke: function (api, params, callback) {
    var answer = { err_msg: api + ':ok' }
    if (api === 'mmsf0001') answer.securityInfo = ${JSON.stringify(securityInfo)}
    if (api === 'closeWindowAndGoNext') {
      window.mobileApp.close()
      answer = undefined
    }
    if (callback) callback(answer)
  },
  on: function () {},
  call: function () {}
}`

interface Verification {
  url: string
  /** Identifies the login that WeChat verifies. */
  uuid: string
  userAgent?: string
  onClose(): void
}

/** Opens the web page on which WeChat verifies who is logging in. Rejects if it can't be opened. */
export async function openWechatVerification({ url, uuid, userAgent, onClose }: Verification): Promise<Webview> {
  const page = webPageAt(url)
  if (!page) throw new Error("The address isn't a web page")
  return openWebview({ url: page.href, title: '微信安全验证', userAgent, script: bridge(uuid), onClose })
}
