import { settings } from '@/base/settings'
import { findWechat, type WechatService } from '@/platform/wechat'
import { toast } from '@/router'

/** Opens the chat with the customer service in WeChat. */
export async function openCustomerService(): Promise<void> {
  let wechat: WechatService | undefined
  try {
    wechat = await findWechat()
  } catch (reason) {
    const { message, code } = Object(reason)
    return toast(`获取服务失败，不支持该操作。${JSON.stringify({ message, code })}`)
  }
  if (!wechat) return toast('当前环境不支持微信操作')
  await wechat
    .openCustomerServiceChat(settings.wechatService)
    .catch(() => console.warn('The customer-service chat did not open'))
}
