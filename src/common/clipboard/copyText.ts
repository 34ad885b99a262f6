import { htmlToPlainText, type PlainText } from '@/base/text'
import { openUrl } from '@/platform/apps'
import { writeClipboard } from '@/platform/clipboard'
import { ask, hideToast, nav, toast } from '@/router'

async function copy(text: string, successText: string, showToasts: boolean, isSecondTap = false): Promise<boolean> {
  try {
    await writeClipboard(text)
  } catch (reason) {
    // In the browser version, Safari copies only directly in a tap. A text that had to be loaded
    // first takes a second tap.
    const needsTap = reason instanceof DOMException && reason.name === 'NotAllowedError'
    if (needsTap && !isSecondTap) {
      const isConfirmed = await ask({ title: '点击复制', content: text, confirmText: '复制' })
      return isConfirmed && copy(text, successText, showToasts, true)
    }
    if (showToasts) toast('复制失败')
    return false
  }
  if (showToasts && successText) toast(successText)
  else hideToast()
  return true
}

/**
 * Copies a text exactly as the user typed it or sees it in a field. Never rejects; resolves with whether it was copied.
 * With an empty `successText`, a toast shows only if copying fails.
 */
export async function copyVerbatim(text: string, successText = '复制成功'): Promise<boolean> {
  if (text) return copy(text, successText, true)
  toast('暂无内容可复制')
  return false
}

/** Copies a text without its markup. Never rejects: use `onSuccess` for what may only run after a successful copy. */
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

/**
 * Copies a text that promotes something by a link. Callers pass an empty text if its link is missing: sharing it would
 * earn nothing, so it isn't copied and a toast says why.
 */
export async function copyWithLink(text: string | undefined, successText?: string): Promise<void> {
  if (text) await copyText(text, successText)
  else toast('暂无链接')
}

/**
 * Copies a text that still has to be loaded. Call it directly in the tap handler. Rejects if the request fails,
 * without a toast of its own, as the request has shown one. If the user leaves the page in the meantime, their
 * clipboard isn't changed.
 */
export async function copyWhenLoaded(
  text: Promise<string | PlainText | undefined>,
  successText: string,
  emptyText = '暂无链接',
): Promise<void> {
  const page = nav.topKey()
  const isSamePage = () => nav.topKey() === page
  const plain = text.then((loaded) => {
    const found = htmlToPlainText(loaded)
    if (!found || !isSamePage()) throw new Error('There is nothing to copy')
    return found
  })
  plain.catch(() => {})
  let toastText = successText
  try {
    await writeClipboard(plain)
  } catch {
    const loaded = htmlToPlainText(await text)
    // On plain http Safari doesn't accept a promise, so the text is copied now that it has loaded. This isn't awaited:
    // `copy` may ask the user for another tap, and the caller's loading indicator has to end before that.
    if (loaded && isSamePage()) {
      void copy(loaded, successText, true)
      return
    }
    toastText = emptyText
  }
  if (isSamePage()) toast(toastText)
}

/**
 * Copies the result of a link converter. The converters don't pick it up again from the clipboard, because
 * the app itself copied it.
 */
export async function copyResult(text: string): Promise<void> {
  if (text) await copyText(text)
  else toast('没有内容可复制')
}

/** Copies the text without its markup, then asks the user whether to open WeChat, where they can paste it. */
export async function copyForWechat(text: string, question: string): Promise<void> {
  if (!(await copyVerbatim(htmlToPlainText(text), ''))) return
  if (await ask({ content: question, confirmText: '确认', cancelText: '取消' })) {
    await openUrl('weixin://').catch(() => toast('本机未检测到微信'))
  }
}

/** Empties the clipboard, so that its text isn't recognised (again). Never throws, and shows no toast. */
export function emptyClipboard(): void {
  writeClipboard('').catch(() => {})
}
