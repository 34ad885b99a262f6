import { copyWithLink } from '@/common/clipboard/copyText'
import type { ShareInfo } from './targets'

/**
 * Copies the title and the link. Pages call it when the share panel emits `change` with the target "copy" (复制链接).
 */
export function copyTitleAndLink({ title, href }: ShareInfo): Promise<void> {
  const hasBoth = Boolean(title && href)
  return copyWithLink(hasBoth ? `${title}\n${href}` : href)
}
