/** How wide a text is drawn. */
export type MeasureText = (text: string) => number

const segmenter = 'Segmenter' in Intl ? new Intl.Segmenter('zh', { granularity: 'grapheme' }) : undefined
/** An emoji of several code points is one sign. */
const signsOf = (text: string): string[] => (segmenter ? Array.from(segmenter.segment(text), ({ segment }) => segment) : Array.from(text))

const opening = /^[（【《「『“‘([]$/
const closing = /^[，。！？、；：）】》」』”’…,.!?;:)\]%]$/
const ofWord = /^[\p{Script=Latin}\p{Nd}\-'’./+&@#_]$/u

/** What may not be torn apart: a word or number, a sign with the marks that belong to it, a space. */
function piecesOf(text: string): string[] {
  const pieces: string[] = []
  let before = ''
  for (const sign of signsOf(text)) {
    const joins = before && (closing.test(sign) || opening.test(before) || (ofWord.test(sign) && ofWord.test(before)))
    if (joins && before.trim()) pieces[pieces.length - 1] += sign
    else pieces.push(sign)
    before = sign
  }
  return pieces
}

function clamp(text: string, width: number, measure: MeasureText): string {
  let kept = ''
  for (const sign of signsOf(text)) {
    if (measure(`${kept}${sign}…`) > width) break
    kept += sign
  }
  return `${kept.trimEnd()}…`
}

/** Breaks a text into lines of this width, at most so many; what is cut ends in "…". */
export function textLines(text: string, width: number, measure: MeasureText, most = Number.POSITIVE_INFINITY): string[] {
  const lines: { text: string /** All that is left of the paragraph. */; rest: string }[] = []
  for (const paragraph of text.split(/\r?\n/)) {
    let line = ''
    let start = 0
    let end = 0
    const finish = (): void => {
      lines.push({ text: line.trimEnd(), rest: paragraph.slice(start).trimStart() })
      start = end
    }
    const add = (piece: string): void => {
      if (!line || measure((line + piece).trimEnd()) <= width) line += piece
      else {
        finish()
        line = piece.trimStart()
      }
      end += piece.length
    }
    for (const piece of piecesOf(paragraph)) {
      // A word longer than a whole line is torn after all.
      if (measure(piece) > width) for (const sign of signsOf(piece)) add(sign)
      else add(piece)
    }
    finish()
  }
  // The last line is filled to its end: one that breaks before a long word would say nothing.
  return lines.slice(0, most).map(({ text, rest }, at) => (at === most - 1 && lines.length > most ? clamp(rest, width, measure) : text))
}
