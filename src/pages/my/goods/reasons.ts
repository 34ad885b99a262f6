import { isWebAddress } from '@/base/webAddress'
import type { ShareListReason } from '@/common/service/shareLists'

/**
 * The gateway's type "link" covers two kinds: a web address ("link"), and a command text (口令) for a
 * platform's app ("command").
 */
export type ReasonKind = 'text' | 'link' | 'command'
export const reasonKinds = { text: '文字', link: '链接', command: '口令' } as const

export function reasonKind({ type, url = '' }: ShareListReason): ReasonKind {
  if (type !== 'link') return 'text'
  return isWebAddress(url.trim()) ? 'link' : 'command'
}

/** What the user has typed into the sheet for a new reason. */
export interface TypedReason {
  kind: ReasonKind
  title: string
  /** The web address or the command text. Empty for a "text". */
  content: string
}

/** Returns what is wrong with a new reason, as the text for a toast, or undefined if nothing is. */
export function reasonProblem({ kind, title, content }: TypedReason): string | undefined {
  if (kind === 'text') return title.trim() ? undefined : '请输入文字内容'
  const isLink = kind === 'link'
  if (!title.trim()) return isLink ? '请输入链接标题' : '请输入口令标题'
  if (!content.trim()) return isLink ? '请输入链接地址' : '请输入口令内容'
  if (isWebAddress(content.trim()) !== isLink) return isLink ? '请输入正确的链接地址' : '当前内容是链接，请改选链接类型'
}

export function newReason({ kind, title, content }: TypedReason): ShareListReason {
  const id = `rs_${Date.now()}_${Math.random().toString(36).slice(2, 6)}`
  return { id, title: title.trim(), ...(kind === 'text' ? { type: 'text' } : { type: 'link', url: content.trim() }) }
}
