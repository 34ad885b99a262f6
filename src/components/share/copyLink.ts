import { copyWithLink } from '@/common/clipboard/copyText'
import type { ShareInfo } from './targets'

/** What a page does when the panel reports the target "copy" (复制链接). */
export const copyTitleAndLink = ({ title, href }: ShareInfo): Promise<void> =>
  copyWithLink(href && [title, href].filter(Boolean).join('\n'))
