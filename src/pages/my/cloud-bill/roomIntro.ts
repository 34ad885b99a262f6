const tags =
  'p|div|br|img|span|a|ul|ol|li|dl|dt|dd|strong|b|em|i|u|s|h[1-6]|table|thead|tbody|tfoot|tr|td|th|section|article|font|sup|sub|blockquote|video|source|figure|figcaption'
const openingTag = new RegExp(`<(?:${tags})\\b[^>]*>`, 'i')

/**
 * Whether an operator's text is markup. Otherwise, it is shown as plain text with its line breaks, and "<"
 * is an ordinary character.
 */
export const isMarkup = (text: string): boolean => openingTag.test(text)
