import { htmlToPlainText, type PlainText } from '@/base/text'
import { writeClipboard } from '@/platform/clipboard'
import { ask, hideToast, nav, toast } from '@/router'

async function copy(text: string, successText: string, showToasts: boolean, isSecondTap = false): Promise<boolean> {
  try {
    await writeClipboard(text)
  } catch (reason) {
    // Safari on a web host copies only in a tap itself: a text that had to be asked for takes a second one.
    if (!isSecondTap && reason instanceof DOMException && reason.name === 'NotAllowedError')
      return (await ask({ title: '点击复制', content: text, confirmText: '复制' })) && copy(text, successText, showToasts, true)
    if (showToasts) toast('复制失败')
    return false
  }
  if (showToasts && successText) toast(successText)
  else hideToast()
  return true
}

/**
 * Copies what the user has typed or sees in a field, as it stands there. Never fails; answers whether it was copied. With an empty
 * `successText` only a failure is told.
 */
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

/**
 * Copies a text with which something is passed on. Whoever makes it leaves it empty where its link is missing: without that it earns
 * nothing, and isn't copied.
 */
export async function copyWithLink(text: string | undefined, successText?: string): Promise<void> {
  if (text) await copyText(text, successText)
  else toast('暂无链接')
}

/**
 * The same for a text that a request answers; to be called in the tap itself. Fails as the request does, which has told the user. Once he
 * has left the page, his clipboard is no longer touched.
 */
export async function copyAnswer(
  text: Promise<string | PlainText | undefined>,
  successText: string,
  emptyText = '暂无链接',
): Promise<void> {
  const page = nav.topKey()
  const isHere = () => nav.topKey() === page
  const plain = text.then((found) => (isHere() && htmlToPlainText(found)) || Promise.reject())
  plain.catch(() => {})
  let told = successText
  try {
    await writeClipboard(plain)
  } catch {
    const found = htmlToPlainText(await text)
    // On plain http Safari takes no text that is yet to come. Whoever shows a loading meanwhile ends it first.
    if (found && isHere()) return void copy(found, successText, true)
    told = emptyText
  }
  if (isHere()) toast(told)
}

/** For a text that mustn't be recognised (again). Never fails, and tells nothing. */
export const emptyClipboard = (): void => void writeClipboard('').catch(() => {})
