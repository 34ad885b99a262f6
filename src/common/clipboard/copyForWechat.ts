import { htmlToPlainText } from '@/base/text'
import { openUrl } from '@/platform/apps'
import { ask, toast } from '@/router'
import { copyVerbatim } from './copyText'

/** Copies the text without its markup, then asks the user whether to open WeChat, where they can paste it. */
export async function copyForWechat(text: string, question: string): Promise<void> {
  if (!(await copyVerbatim(htmlToPlainText(text), ''))) return
  if (await ask({ content: question, confirmText: '确认', cancelText: '取消' })) {
    await openUrl('weixin://').catch(() => toast('本机未检测到微信'))
  }
}
