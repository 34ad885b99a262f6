import { toast } from '@/router'
import { copyText } from './copyText'

/** Copies what a converter has made. No converter takes it again: it is the app's own text. */
export async function copyResult(text: string): Promise<void> {
  if (!text) return toast('没有内容可复制')
  await copyText(text)
}
