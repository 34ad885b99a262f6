/** Returns the width of a text when it is drawn. */
export type MeasureText = (text: string) => number

const segmenter = 'Segmenter' in Intl ? new Intl.Segmenter('zh', { granularity: 'grapheme' }) : undefined
/** Splits a text into characters. An emoji of several code points is one character. */
const charactersOf = (text: string): string[] =>
  segmenter ? Array.from(segmenter.segment(text), ({ segment }) => segment) : Array.from(text)

const opening = /^[（【《「『“‘([]$/
const closing = /^[，。！？、；：）】》」』”’…,.!?;:)\]%]$/
const inWord = /^[\p{Script=Latin}\p{Nd}\-'’./+&@#_]$/u

/**
 * Splits a text into pieces that mustn't be broken: words and numbers, characters with the punctuation that
 * belongs to them, spaces.
 */
function piecesOf(text: string): string[] {
  const pieces: string[] = []
  let previous = ''
  for (const character of charactersOf(text)) {
    const belongsToPrevious =
      previous &&
      (closing.test(character) || opening.test(previous) || (inWord.test(character) && inWord.test(previous)))
    if (belongsToPrevious && previous.trim()) pieces[pieces.length - 1] += character
    else pieces.push(character)
    previous = character
  }
  return pieces
}

function clamp(text: string, width: number, measure: MeasureText): string {
  let shortened = ''
  for (const character of charactersOf(text)) {
    if (measure(`${shortened}${character}…`) > width) break
    shortened += character
  }
  return `${shortened.trimEnd()}…`
}

/** Breaks a text into lines of the given width, but at most `maxLines` lines. A text that is cut off ends with "…". */
export function textLines(
  text: string,
  width: number,
  measure: MeasureText,
  maxLines = Number.POSITIVE_INFINITY,
): string[] {
  /** `rest` is the paragraph from this line on. */
  const lines: { text: string; rest: string }[] = []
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
      // A word that is longer than a whole line is broken anyway.
      if (measure(piece) > width) for (const character of charactersOf(piece)) add(character)
      else add(piece)
    }
    finish()
  }
  // If the text is cut off, the last line is filled to its end. Otherwise a long word that doesn't fit
  // could leave it nearly empty.
  const isCutOff = lines.length > maxLines
  return lines
    .slice(0, maxLines)
    .map((line, index) => (isCutOff && index === maxLines - 1 ? clamp(line.rest, width, measure) : line.text))
}
