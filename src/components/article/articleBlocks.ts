/** A part of a line: bold, red, or as the rest. */
export interface TextPiece {
  text: string
  look?: 'bold' | 'red'
}
const textKinds = [
  ['title', '# '],
  ['section', '## '],
  ['part', '### '],
  ['callout', '> '],
  ['rule', '! '],
] as const

export type ArticleBlock =
  | { kind: (typeof textKinds)[number][0] | 'item' | 'text'; pieces: TextPiece[] }
  /** `width` in rpx; without one it fills the column. */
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
  const [kind, mark] = textKinds.find(([, start]) => line.startsWith(start)) ?? [/^(\d+\.|·)/.test(line) ? 'item' : 'text', '']
  return { kind, pieces: piecesOf(line.slice(mark.length)) }
}

/**
 * An article as it is written, a block a line: "# title", "## section", "### part of it", "1. item" or "· item", "> call-out",
 * "! rule", "![what it shows](file)" or "![…](file 524)" for a picture that is 524rpx wide, "<https://…>" for a link; in a line
 * "**bold**" and "==red==".
 */
export const articleBlocks = (text: string): ArticleBlock[] =>
  text
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean)
    .map(blockOf)
