import { htmlToPlainText } from '@/base/text'
import { openUrl } from '@/platform/apps'
import { ask, toast } from '@/router'
import { copyTyped } from './copyText'

/** Copies a text without its markup, then asks whether WeChat, where it is to be pasted, shall open. */
export async function copyForWechat(text: string, question: string): Promise<void> {
  if (!(await copyTyped(htmlToPlainText(text), ''))) return
  if (await ask({ content: question, confirmText: '确认', cancelText: '取消' })) {
    await openUrl('weixin://').catch(() => toast('本机未检测到微信'))
  }
}
