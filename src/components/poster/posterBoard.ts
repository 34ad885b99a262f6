import type { CSSProperties } from 'vue'
import { brightness } from '@/base/colors'
import type { PosterText, SharePosterPreset } from '@/base/sharePresets'
import { box, type PosterNode, picture, row, text } from '@/common/poster'

/** Describes a poster that consists of a background picture, a few styled texts and a QR code. */
export interface PosterBoardInfo
  extends Partial<Pick<SharePosterPreset, 'posterBg' | 'bgColor' | 'color' | 'posterTexts'>> {
  /** Overrides the default styles of the whole board. */
  boxCss?: CSSProperties
  /** Overrides the default position of the column of texts. */
  posterTextCss?: CSSProperties
}

const boardWidth = 750

/** Converts a size such as "76rpx", "38px" or "50%" to rpx. Pixels count as those of a window that is 375px wide. */
function toRpx(value: unknown): number | undefined {
  const size = /^(-?[\d.]+)(rpx|px|%)?$/.exec(String(value ?? '').trim())
  if (!size) return undefined
  const number = Number(size[1])
  if (size[2] === '%') return number * (boardWidth / 100)
  return size[2] === 'px' ? number * 2 : number
}
const sidesOf = (value: unknown): [number, number, number, number] => {
  const [top = 0, right = top, bottom = top, left = right] = String(value ?? '')
    .split(/\s+/)
    .map((side) => toRpx(side) ?? 0)
  return [top, right, bottom, left]
}
const skewOf = ({ transform }: CSSProperties): number =>
  Number(/skewX\((-?[\d.]+)deg\)/.exec(String(transform ?? ''))?.[1] ?? 0)
const colorOf = (css: CSSProperties): string | undefined => (css.background ?? css.backgroundColor)?.toString()

const weights: Record<string, number> = { normal: 400, bold: 700 }

const styledText = ({ text: value, css }: PosterText): PosterNode =>
  text(value, {
    size: toRpx(css.fontSize),
    color: css.color,
    bold: weights[String(css.fontWeight)] ?? (Number(css.fontWeight) || 400),
    strike: String(css.textDecoration ?? '').includes('line-through'),
    margin: css.margin
      ? sidesOf(css.margin)
      : [
          toRpx(css.marginTop) ?? 0,
          toRpx(css.marginRight) ?? 0,
          toRpx(css.marginBottom) ?? 0,
          toRpx(css.marginLeft) ?? 0,
        ],
    skew: skewOf(css),
  })

const placeOf = (css: CSSProperties): { top?: number; bottom?: number } => {
  const bottom = toRpx(css.bottom)
  return { top: toRpx(css.top) ?? (bottom === undefined ? 0 : undefined), bottom }
}

function positionedText(item: PosterText): PosterNode {
  const { bgCss, boxCss = {} } = item
  // `translateX(-50%)` is the usual way to centre something, so it means that the row is centred.
  const left = String(boxCss.transform ?? '').includes('translateX(-50%)') ? undefined : toRpx(boxCss.left)
  return row({ at: { ...placeOf(boxCss), left: left ?? 0, right: 0 }, justify: left ? 'start' : 'center' }, [
    bgCss
      ? box(
          {
            background: colorOf(bgCss),
            radius: toRpx(bgCss.borderRadius),
            padding: sidesOf(bgCss.padding),
            skew: skewOf(bgCss),
          },
          [styledText(item)],
        )
      : styledText(item),
  ])
}

/** Draws the texts at their own positions. If none has a position, draws them all in one column. */
function posterBoardTextViews({ posterTexts = [], posterTextCss = {} }: PosterBoardInfo): PosterNode[] {
  if (!posterTexts.length) return []
  if (posterTexts.some(({ boxCss }) => boxCss)) return posterTexts.map(positionedText)
  const place = placeOf({ top: '80rpx', ...posterTextCss })
  return [box({ at: { ...place, left: 0, right: 0 }, align: 'center' }, posterTexts.map(styledText))]
}

const captionHeight = 34
/** The distance from the board's lower edge to the upper edge of the QR code. */
const codeAreaHeight = 60 + captionHeight + 20 + 300

/** Returns the distance from the board's upper edge to the lower edge of the lowest text. */
function textsEnd({ posterTexts = [], posterTextCss = {} }: PosterBoardInfo): number {
  const heights = posterTexts.map(({ css, bgCss = {} }) => {
    const [top, , bottom] = sidesOf(bgCss.padding)
    return (toRpx(css.fontSize) ?? 28) * 1.4 + top + bottom
  })
  if (!posterTexts.some(({ boxCss }) => boxCss)) {
    return heights.reduce((sum, height) => sum + height, heights.length ? (toRpx(posterTextCss.top) ?? 80) : 0)
  }
  return Math.max(...posterTexts.map(({ boxCss = {} }, index) => (toRpx(boxCss.top) ?? 0) + heights[index]!))
}

/** Returns the wanted colour, or white or grey if the wanted one has too little contrast to the background. */
function readableColor(wanted: string, background: string): string {
  const text = brightness(wanted)
  const under = brightness(background)
  if (text === undefined || under === undefined || Math.abs(text - under) >= 70) return wanted
  return under < 170 ? '#fff' : '#666'
}

export function posterBoard(info: PosterBoardInfo, code: PosterNode): PosterNode {
  const { bgColor = '#fff', boxCss = {}, posterBg, color = '#999' } = info
  const endOfTexts = textsEnd(info)
  const heightForTexts = endOfTexts ? endOfTexts + 30 + codeAreaHeight : 0
  return box(
    {
      width: boardWidth,
      height: toRpx(boxCss.height),
      // The minimum height keeps the QR code from covering a text if the background picture isn't high enough.
      minHeight: Math.max(toRpx(boxCss.minHeight) ?? 700, heightForTexts),
      padding: boxCss.padding
        ? sidesOf(boxCss.padding)
        : [toRpx(boxCss.paddingTop) ?? 0, 0, toRpx(boxCss.paddingBottom) ?? (bgColor === 'transparent' ? 0 : 300), 0],
      // White instead of transparent, because albums and chats show the transparent parts of a picture in black.
      background: colorOf(boxCss) ?? (bgColor === 'transparent' ? '#fff' : bgColor),
      radius: toRpx(boxCss.borderRadius),
    },
    [
      posterBg && picture(posterBg, { required: true }),
      ...posterBoardTextViews(info),
      box({ at: { left: 0, right: 0, bottom: 60 }, align: 'center', gap: 20 }, [
        code,
        text('长按识别二维码', { size: 28, lineHeight: captionHeight / 28, color: readableColor(color, bgColor) }),
      ]),
    ],
  )
}
