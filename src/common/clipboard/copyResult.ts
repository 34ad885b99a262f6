import { toast } from '@/router'
import { copyText } from './copyText'

/** Copies the result of a link converter. The converters don't pick it up again from the clipboard, because the app itself copied it. */
export async function copyResult(text: string): Promise<void> {
  if (!text) return toast('没有内容可复制')
  await copyText(text)
}
