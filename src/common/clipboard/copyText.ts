import { htmlToPlainText } from '@/base/text'
import { writeClipboard } from '@/platform/clipboard'
import { hideToast, toast } from '@/router'

/** Copies a text without its markup. Never fails: what must follow a successful copy stands in `onSuccess`. */
export async function copyText(text: unknown, successText = '复制成功', showToasts = true, onSuccess?: () => void): Promise<void> {
  if (!text && showToasts) return toast('暂无内容可复制')
  try {
    await writeClipboard(htmlToPlainText(text))
  } catch {
    if (showToasts) toast('复制失败')
    return
  }
  if (showToasts) toast(successText)
  else hideToast()
  onSuccess?.()
}
