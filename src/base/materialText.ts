/** Removes a material's leading blank lines and turns `<br>` into line breaks. Other markup stays in the text. */
export const cleanMaterialText = (text: string | null | undefined): string =>
  (text ?? '')
    .replace(/^(?:<br\s*\/?>|[\r\n])+/i, '')
    // Authors put a single "." on empty lines, because WeChat would remove them otherwise.
    .replace(/\.?<br\s*\/?>\s*/gi, '\n')
    .replace(/&nbsp;|nbsp;|\bnbsp\b/gi, ' ')
