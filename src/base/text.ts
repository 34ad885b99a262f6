const entities: [pattern: RegExp, character: string][] = [
  // In some texts the "&" is missing.
  [/&?nbsp;/gi, ' '],
  [/&lt;/gi, '<'],
  [/&gt;/gi, '>'],
  [/&quot;/gi, '"'],
  [/&(#39|apos);/gi, "'"],
  // This must be last, so that "&amp;lt;" becomes "&lt;".
  [/&amp;/gi, '&'],
]

/** Marks a text as plain, even if it looks like markup ("原价<99>元"). `htmlToPlainText` then returns it unchanged. */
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
    // Some line breaks arrive escaped.
    .replace(/<br\b[^>]*>|&lt;br\s*\/?&gt;/gi, '\n')
    .replace(/<[^>]*>/g, '')
  for (const [pattern, character] of entities) text = text.replace(pattern, character)
  return text.replace(/\n{3,}/g, '\n\n').trim()
}

/** Escapes a plain text for the component `rich-text`, which would otherwise read "<" and "&" as markup. */
export const plainAsMarkup = (text: string): string => text.replace(/&/g, '&amp;').replace(/</g, '&lt;')

/** Converts line breaks and escaped `<br>` to `<br>`, for the component `rich-text`. */
export const lineBreaksAsMarkup = (text: string): string => text.replace(/\r?\n|&lt;br\s*\/?&gt;/gi, '<br>')

/** Masks the first 11 consecutive digits in the text: "138****5678". */
export const maskPhone = (text: string | number | null | undefined): string =>
  String(text ?? '').replace(/(\d{3})\d{4}(\d{4})/, '$1****$2')

/** Returns "张**" for "张三". If one of the first two characters is a symbol such as "☀", both stay visible. */
export function maskName(name: string | null | undefined): string {
  const [first = '', second = ''] = (name ?? '').trim()
  const pair = first + second
  const hasSymbol = pair.length === 2 && /[\u2600-\u27bf]/.test(pair)
  return `${hasSymbol ? pair : first}**`
}

/** Returns the URI-decoded text, or the text itself if it can't be decoded. */
export function safeDecode(text: string | null | undefined): string {
  if (!text) return ''
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/**
 * Replaces each placeholder, a name between `open` and `close`, with its value. Names are replaced one after the other,
 * so a value may contain placeholders of later names. Placeholders without an entry in `values` stay in the text;
 * `null` and `undefined` become empty.
 */
export function fillTemplate(
  template: string,
  values: Readonly<Record<string, unknown>>,
  [open, close] = ['{', '}'],
): string {
  let text = template
  // The replacement is a function, because "$&" or "$1" in a value would have a special meaning in a replacement text.
  for (const [name, value] of Object.entries(values))
    text = text.replaceAll(open + name + close, () => String(value ?? ''))
  return text
}

/** Returns the parts before and after the first separator. The second is undefined if there is no separator. */
export function splitAt(text: string, separator: string): [before: string, after: string | undefined] {
  const at = text.indexOf(separator)
  return at < 0 ? [text, undefined] : [text.slice(0, at), text.slice(at + separator.length)]
}
