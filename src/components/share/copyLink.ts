import { copyWithLink } from '@/common/clipboard/copyText'
import type { ShareInfo } from './targets'

/** Copies the title and the link. Pages call it when the share panel emits `change` with the target "copy" (复制链接). */
export const copyTitleAndLink = ({ title, href }: ShareInfo): Promise<void> =>
  copyWithLink(href && [title, href].filter(Boolean).join('\n'))
