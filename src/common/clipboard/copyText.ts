import { htmlToPlainText } from '@/base/text'
import { writeClipboard } from '@/platform/clipboard'
import { hideToast, toast } from '@/router'

async function copy(text: string, successText: string, showToasts: boolean): Promise<boolean> {
  try {
    await writeClipboard(text)
  } catch {
    if (showToasts) toast('复制失败')
    return false
  }
  if (showToasts) toast(successText)
  else hideToast()
  return true
}

/** Copies what the user has typed or sees in a field, as it stands there. Never fails; answers whether it was copied. */
export async function copyTyped(text: string, successText = '复制成功'): Promise<boolean> {
  if (text) return copy(text, successText, true)
  toast('暂无内容可复制')
  return false
}

/** Copies a text without its markup. Never fails: what must follow a successful copy stands in `onSuccess`. */
export async function copyText(
  text: unknown,
  successText = '复制成功',
  showToasts = true,
  onSuccess?: (copied: string) => void,
): Promise<void> {
  if (!text && showToasts) return toast('暂无内容可复制')
  const plain = htmlToPlainText(text)
  if (await copy(plain, successText, showToasts)) onSuccess?.(plain)
}

/** Copies the text that a request answers; to be called in the tap itself. Fails as the request does, which has told the user. */
export async function copyAnswer(text: Promise<string | undefined>, successText: string): Promise<void> {
  const plain = text.then((found) => htmlToPlainText(found) || Promise.reject())
  plain.catch(() => {})
  try {
    await writeClipboard(plain)
  } catch {
    return toast((await text) ? '复制失败' : '暂无内容可复制')
  }
  toast(successText)
}

/** For a text that mustn't be recognised (again). Never fails, and tells nothing. */
export const emptyClipboard = (): void => void writeClipboard('').catch(() => {})
