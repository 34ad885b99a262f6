import { bindWechat } from '@/common/service/user'
import { renewProfile } from '@/common/user/saveProfile'
import { findWechat } from '@/platform/wechat'
import { toast } from '@/router'

/** Binds the WeChat account that is signed in on this phone to the user's own, and answers whether it is bound. */
export async function bindOwnWechat(): Promise<boolean> {
  const wechat = await findWechat().catch(() => undefined)
  if (!wechat) {
    toast('当前环境不支持微信操作')
    return false
  }
  const answer = await wechat.login().catch(() => undefined)
  if (!answer) {
    console.debug('The WeChat login gave no code')
    return false
  }
  await bindWechat({ channel: 0, code: answer.code })
  // His nickname in WeChat comes with it.
  renewProfile()
  toast('微信绑定成功')
  return true
}
