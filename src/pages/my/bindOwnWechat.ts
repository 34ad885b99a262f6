import { bindWechat } from '@/common/service/user'
import { renewProfile } from '@/common/user/saveProfile'
import { findWechat } from '@/platform/wechat'
import { toast } from '@/router'

/**
 * Binds the WeChat account on this phone to the user's account. Resolves with false if WeChat is
 * unavailable or its login fails.
 */
export async function bindOwnWechat(): Promise<boolean> {
  const wechat = await findWechat().catch(() => undefined)
  if (!wechat) {
    toast('当前环境不支持微信操作')
    return false
  }
  const reply = await wechat.login().catch(() => undefined)
  if (!reply) {
    console.debug('The WeChat login returned no code')
    return false
  }
  await bindWechat({ channel: 0, code: reply.code })
  // The binding also adds the user's WeChat nickname to their profile, so the profile is loaded again.
  renewProfile()
  toast('微信绑定成功')
  return true
}
