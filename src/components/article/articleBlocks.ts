/** A piece of a line, with its formatting. */
export interface TextPiece {
  text: string
  look?: 'bold' | 'red'
}

/** The kinds of text blocks, each with the characters at the start of its line. */
const textKinds = [
  ['title', '# '],
  ['section', '## '],
  ['part', '### '],
  ['callout', '> '],
  ['rule', '! '],
] as const

export type ArticleBlock =
  | { kind: (typeof textKinds)[number][0] | 'item' | 'text'; pieces: TextPiece[] }
  /** `width` is in rpx. Without it, the picture fills the column. */
  | { kind: 'picture'; name: string; alt: string; width?: number }
  | { kind: 'link'; address: string }

const piecesOf = (line: string): TextPiece[] =>
  line
    .split(/(\*\*.+?\*\*|==.+?==)/)
    .filter(Boolean)
    .map((text) => {
      const mark = /^(\*\*|==)(.+)\1$/.exec(text)
      return mark ? { text: mark[2]!, look: mark[1] === '**' ? 'bold' : 'red' } : { text }
    })

function blockOf(line: string): ArticleBlock {
  const picture = /^!\[(.*)\]\((\S+?)(?: (\d+))?\)$/.exec(line)
  if (picture) {
    const [, alt = '', name = '', width] = picture
    return { kind: 'picture', name, alt, ...(width && { width: Number(width) }) }
  }
  const link = /^<(https?:\S+)>$/.exec(line)
  if (link) return { kind: 'link', address: link[1]! }
  for (const [kind, mark] of textKinds) {
    if (line.startsWith(mark)) return { kind, pieces: piecesOf(line.slice(mark.length)) }
  }
  const isItem = /^(\d+\.|·)/.test(line)
  return { kind: isItem ? 'item' : 'text', pieces: piecesOf(line) }
}

/**
 * Parses an article. Each line is one block: "# title", "## section", "### subsection", "1. item" or "· item", ">
 * callout", "! rule", "![alt text](file)", "![alt text](file 524)" for a picture that is 524rpx wide, and "<https://…>"
 * for a link. Within a line, "**bold**" and "==red==" are supported.
 */
export const articleBlocks = (text: string): ArticleBlock[] =>
  text
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean)
    .map(blockOf)
