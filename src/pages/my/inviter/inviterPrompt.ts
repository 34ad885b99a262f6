/** What operators tell a user about binding an inviter. */
export interface InviterPromptConfig {
  show?: unknown
  title?: unknown
  content?: unknown
  contentList?: unknown
}

const textOf = (value: unknown) => String(value ?? '')

/** Nothing where it is switched off: `show` is false. */
export function readInviterPrompt({ show, title, content, contentList }: InviterPromptConfig) {
  if (show === false) return undefined
  const lines = (Array.isArray(contentList) ? contentList : []).map(textOf).filter((line) => line.trim())
  return { title: textOf(title).trim(), lines: lines.length ? lines : [textOf(content)] }
}
