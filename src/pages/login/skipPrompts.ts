/** What operators keep on the gateway to talk a new user out of skipping the invite code. */
export interface SkipPromptConfig {
  show?: unknown
  /** The key of the first prompt. */
  start?: unknown
  popups?: unknown
}

export interface SkipPrompt {
  key: string
  position: 'bottom' | 'center'
  /** Lies over the prompts that show, else it takes their place. */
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

/** The prompts, the one to start with first. None: the user may skip at once. */
export function readSkipPrompts({ show, start, popups }: SkipPromptConfig): SkipPrompt[] {
  if (show !== true || !Array.isArray(popups)) return []
  const prompts = popups.map((popup, index): SkipPrompt => {
    const given = Object(popup)
    const text = (field: keyof SkipPrompt, fallback = '') => String(given[field] || fallback)
    const position = given.position === 'bottom' ? 'bottom' : 'center'
    return {
      key: text('key', `p${index}`),
      position,
      stack: given.stack === true,
      gradient: given.gradient === true,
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
