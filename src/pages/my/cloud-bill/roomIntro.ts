const tags =
  'p|div|br|img|span|a|ul|ol|li|dl|dt|dd|strong|b|em|i|u|s|h[1-6]|table|thead|tbody|tfoot|tr|td|th|section|article|font|sup|sub|blockquote|video|source|figure|figcaption'
const openingTag = new RegExp(`<(?:${tags})\\b[^>]*>`, 'i')

/** Whether what operators wrote is markup, or a plain text whose signs and line breaks stand for themselves. */
export const isMarkup = (text: string): boolean => openingTag.test(text)
