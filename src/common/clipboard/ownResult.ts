import { toast } from '@/router'
import { copyText } from './copyText'

/** Also on a page that has been closed since. */
let copiedResult = ''

/** Copies what a converter has made. It needs no conversion: whoever converts what lies on the clipboard asks `isOwnResult` first. */
export async function copyResult(text: string): Promise<void> {
  if (!text) return toast('没有内容可复制')
  await copyText(text, undefined, undefined, (copied) => {
    copiedResult = copied
  })
}
export const isOwnResult = (copied: string): boolean => copied === copiedResult
