const entities: [pattern: RegExp, character: string][] = [
  // Some texts come without the sign in front.
  [/&?nbsp;/gi, ' '],
  [/&lt;/gi, '<'],
  [/&gt;/gi, '>'],
  [/&quot;/gi, '"'],
  [/&(#39|apos);/gi, "'"],
  // last, so that "&amp;lt;" becomes "&lt;"
  [/&amp;/gi, '&'],
]

/** A text without markup, whatever it looks like: "原价<99>元". Where others are cleaned before they are copied or posted, it stays as it is. */
export class PlainText {
  constructor(private readonly text: string) {}
  toString(): string {
    return this.text
  }
  toJSON(): string {
    return this.text
  }
}

export function htmlToPlainText(value: unknown): string {
  if (!value) return ''
  if (typeof value !== 'string') return String(value)
  let text = value
    .replace(/<(script|style)\b[^>]*>[\s\S]*?<\/\1\s*>/gi, '')
    .replace(/<\/(p|div|section|article|header|footer|li|ul|ol|dl|dd|dt|tr|table|h[1-6]|blockquote)\s*>/gi, '\n')
    // Some breaks were escaped on their way.
    .replace(/<br\b[^>]*>|&lt;br\s*\/?&gt;/gi, '\n')
    .replace(/<[^>]*>/g, '')
  for (const [pattern, character] of entities) text = text.replace(pattern, character)
  return text.replace(/\n{3,}/g, '\n\n').trim()
}

/** For `rich-text`: a text whose signs stand for themselves, whatever they look like. */
export const plainAsMarkup = (text: string): string => text.replace(/&/g, '&amp;').replace(/</g, '&lt;')

/** For `rich-text`, where line breaks come as such, or as markup that was escaped. */
export const lineBreaksAsMarkup = (text: string): string => text.replace(/\r?\n|&lt;br\s*\/?&gt;/gi, '<br>')

/** Masks the first 11-digit number in the text: "138****5678". */
export const maskPhone = (text: string | number | null | undefined): string => String(text ?? '').replace(/(\d{3})\d{4}(\d{4})/, '$1****$2')

/** "张三" is "张**"; a symbol at the start or right behind the first character stays with it. */
export function maskName(name: string | null | undefined): string {
  const [first = '', second = ''] = (name ?? '').trim()
  const pair = first + second
  return `${pair.length === 2 && /[\u2600-\u27bf]/.test(pair) ? pair : first}**`
}

/** The URI-decoded text, or the text itself when it can't be decoded. */
export function safeDecode(text: string | null | undefined): string {
  if (!text) return ''
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/**
 * Puts each value in place of its name between the marks, one name after the other: a value may hold a later placeholder.
 * Names without a value stay as they are; an absent value is empty.
 */
export function fillTemplate(template: string, values: Readonly<Record<string, unknown>>, [open, close] = ['{', '}']): string {
  let text = template
  // replaced by a function: as a text, "$&" or "$1" in a value would have a meaning
  for (const [name, value] of Object.entries(values)) text = text.replaceAll(open + name + close, () => String(value ?? ''))
  return text
}
