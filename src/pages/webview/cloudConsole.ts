import { loginVerifyUuid } from '@/common/service/cloudDevices'
import type { WebConnection, WebProtocol } from '@/components/web/webMessages'
import { webPageAt } from '@/components/web/webPageAddress'
import { openWechatVerification } from '@/components/web/wechatVerification'
import { saveImageToAlbum } from '@/platform/album'
import { writePicture } from '@/platform/files'
import type { Webview } from '@/platform/webview'
import { nav, onHide, onUnload, toast, usePage } from '@/router'

/** WeChat's login check expects the user agent of WeChat on a computer. The gateway may send a newer one. */
let userAgent =
  'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/126.0.0.0 Safari/537.36 NetType/WIFI MicroMessenger/7.0.20.1781(0x6700143B) MacWechat/3.8.7(0x13080712) UnifiedPCMacWechat(0xf26405f0) XWEB/13910 Flue'

async function savePicture(data: unknown): Promise<void> {
  try {
    const base64 = String(data).replace(/^data:[^,]*,/, '')
    const path = await writePicture(`data:image/png;base64,${base64}`)
    await saveImageToAlbum(path)
    toast('图片保存成功')
  } catch {
    toast('图片保存失败')
  }
}

/** Handles the messages of cloud billing's web console at the given address. */
export function useCloudConsole(address: string): WebProtocol {
  const page = usePage()
  let verification: Promise<Webview> | undefined

  loginVerifyUuid().then(
    ({ data }) => {
      userAgent = data?.ua || userAgent
    },
    () => {},
  )
  function endVerification(): void {
    verification?.then((view) => view.close()).catch(() => {})
  }
  onUnload(endVerification)
  onHide(() => {
    // The login check covers the whole app, even a page that the user opens from a notification.
    if (nav.topKey() !== page.key) endVerification()
  })

  async function verify(data: unknown, web: WebConnection): Promise<void> {
    const { url, uuid } = Object(data)
    if (!url || !uuid) return console.debug('The console sent a login message without an address or an id')
    const onClose = () => void web.post({ type: 'FROM_UNIAPP', payload: true })
    verification = openWechatVerification({ url: String(url), uuid: String(uuid), userAgent, onClose })
    await verification.catch(() => toast('登录验证页打开失败'))
  }

  return {
    origins: () => [webPageAt(address)?.origin ?? ''],
    async handle({ type, action, data }, web) {
      if (type !== 'FROM_H5') return
      if (action === 'saveImage') return savePicture(data)
      // The user may have opened another page meanwhile.
      if (nav.topKey() !== page.key) return
      if (action === 'login') return verify(data, web)
      if (action === 'logout') web.leaveSoon()
      if (action === 'auth') await nav.redirect('/pages/my/set/auth')
    },
  }
}
