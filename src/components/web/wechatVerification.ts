import { openWebview, type Webview } from '@/platform/webview'
import { webPageAt } from './webPageAddress'

/** WeChat's page asks WeChat for these; here the app answers in its place. */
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
  /** Tells WeChat which login it checks. */
  uuid: string
  userAgent?: string
  onClose(): void
}

/** Shows the web page on which WeChat checks who logs in. Fails where it can't open. */
export async function openWechatVerification({ url, uuid, userAgent, onClose }: Verification): Promise<Webview> {
  const page = webPageAt(url)
  if (!page) throw new Error('No web page')
  return openWebview({ url: page.href, title: '微信安全验证', userAgent, script: bridge(uuid), onClose })
}
