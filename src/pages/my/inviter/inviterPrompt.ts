/** The operators' setting with the notes on adding an inviter. */
export interface InviterPromptConfig {
  show?: unknown
  title?: unknown
  content?: unknown
  contentList?: unknown
}

const textOf = (value: unknown) => String(value ?? '')

/** Returns undefined if operators have switched the notes off by `show: false`. */
export function readInviterPrompt({ show, title, content, contentList }: InviterPromptConfig) {
  if (show === false) return undefined
  const lines = (Array.isArray(contentList) ? contentList : []).map(textOf).filter((line) => line.trim())
  return { title: textOf(title).trim(), lines: lines.length ? lines : [textOf(content)] }
}
