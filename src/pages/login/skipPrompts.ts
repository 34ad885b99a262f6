/** The operators' setting for prompts that ask a new user not to skip the invite code. */
export interface SkipPromptConfig {
  show?: unknown
  /** The key of the first prompt. */
  start?: unknown
  popups?: unknown
}

export interface SkipPrompt {
  key: string
  position: 'bottom' | 'center'
  /** Whether the prompt opens on top of the open ones. Otherwise it replaces them. */
  stack: boolean
  gradient: boolean
  title: string
  content: string
  confirmText: string
  cancelText: string
  /** "skip", "copyWechat", "close" or the key of another prompt. */
  confirmAction: string
  cancelAction: string
}

/** Returns the prompts, with the one to start with first. If the list is empty, the user can skip the code at once. */
export function readSkipPrompts({ show, start, popups }: SkipPromptConfig): SkipPrompt[] {
  if (show !== true || !Array.isArray(popups)) return []
  const prompts = popups.map((popup, index): SkipPrompt => {
    const fields = Object(popup)
    const text = (field: keyof SkipPrompt, fallback = '') => String(fields[field] || fallback)
    const position = fields.position === 'bottom' ? 'bottom' : 'center'
    return {
      key: text('key', `p${index}`),
      position,
      stack: fields.stack === true,
      gradient: fields.gradient === true,
      title: text('title', position === 'bottom' ? '提醒' : '温馨提示'),
      content: text('content'),
      confirmText: text('confirmText', '确认'),
      cancelText: text('cancelText'),
      confirmAction: text('confirmAction', 'close'),
      cancelAction: text('cancelAction', 'close'),
    }
  })
  const first = start ? prompts.find(({ key }) => key === start) : prompts[0]
  return first?.content ? [first, ...prompts.filter((prompt) => prompt !== first)] : []
}
