import { openUrl } from '@/platform/apps'
import { ask, toast } from '@/router'
import { copyText } from './copyText'

/** Copies a text without its markup, then asks whether WeChat, where it is to be pasted, shall open. */
export async function copyForWechat(text: string, question: string): Promise<void> {
  if (!text) return toast('暂无内容可复制')
  let isCopied = false
  await copyText(text, '', false, () => {
    isCopied = true
  })
  if (!isCopied) return toast('复制失败')
  if (await ask({ content: question, confirmText: '确认', cancelText: '取消' })) {
    await openUrl('weixin://').catch(() => toast('本机未检测到微信'))
  }
}
