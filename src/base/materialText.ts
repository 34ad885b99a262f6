/** A material's text as people read it: without blank lines in front, its line breaks as such. It may still hold other markup. */
export const cleanMaterialText = (text: string | null | undefined): string =>
  (text ?? '')
    .replace(/^(?:<br\s*\/?>|[\r\n])+/i, '')
    // Authors put a lone point before a break, so that WeChat keeps the empty line.
    .replace(/\.?<br\s*\/?>\s*/gi, '\n')
    .replace(/&nbsp;|nbsp;|\bnbsp\b/gi, ' ')
