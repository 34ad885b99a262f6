import { isLoginByRelay } from '@/common/cloudDevice/flags'
import { get } from '@/common/service/client'
import { loginVerifyUuid } from '@/common/service/cloudDevices'
import { openWechatVerification } from '@/components/web/wechatVerification'
import type { Webview } from '@/platform/webview'
import { toast } from '@/router'

/** Opens and closes the web page on which WeChat verifies a pending login. */
export function loginVerification() {
  let opened: Promise<Webview> | undefined

  async function loadId(): Promise<{ uuid: string; ua?: string } | undefined> {
    try {
      const path = '/api/vov/loginV2/login/verify/uuid'
      const { data } = (await isLoginByRelay())
        ? await loginVerifyUuid()
        : await get<{ uuid?: string; ua?: string } | null>(path)
      return data?.uuid ? { ...data, uuid: data.uuid } : undefined
    } catch {
      return undefined
    }
  }

  return {
    /** Resolves when the page is closed. If it couldn't open, shows a toast and resolves with false. */
    async open(url: string, isWanted: () => boolean): Promise<boolean> {
      const id = await loadId()
      if (!isWanted()) return true
      if (!id) {
        toast('登录验证失败')
        return false
      }
      try {
        await new Promise<void>((onClose, fail) => {
          opened = openWechatVerification({ url, uuid: id.uuid, userAgent: id.ua || undefined, onClose })
          opened.catch(fail)
        })
        return true
      } catch {
        toast('登录验证页打开失败')
        return false
      }
    },
    close(): void {
      void opened?.then((view) => view.close()).catch(() => {})
      opened = undefined
    },
  }
}
