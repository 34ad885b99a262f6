import type { CSSProperties } from 'vue'
import { brightness } from '@/base/colors'
import type { PosterText, SharePosterPreset } from '@/base/sharePresets'
import { box, type PosterNode, picture, row, text } from '@/common/poster'

/** A poster described by a background picture, a few styled texts and a code. */
export interface PosterBoardInfo extends Partial<Pick<SharePosterPreset, 'posterBg' | 'bgColor' | 'color' | 'posterTexts'>> {
  /** Merged over the look of the whole board, and of the column of texts. */
  boxCss?: CSSProperties
  posterTextCss?: CSSProperties
}

const boardWidth = 750

/** "76rpx", "38px" and "50%" in rpx; px are those of a window 375px wide. */
function sizeOf(value: unknown): number | undefined {
  const [, number, unit] = /^(-?[\d.]+)(rpx|px|%)?$/.exec(String(value ?? '').trim()) ?? []
  if (!number) return undefined
  return Number(number) * (unit === '%' ? boardWidth / 100 : unit === 'px' ? 2 : 1)
}
const sidesOf = (value: unknown): [number, number, number, number] => {
  const [top = 0, right = top, bottom = top, left = right] = String(value ?? '')
    .split(/\s+/)
    .map((side) => sizeOf(side) ?? 0)
  return [top, right, bottom, left]
}
const skewOf = ({ transform }: CSSProperties): number => Number(/skewX\((-?[\d.]+)deg\)/.exec(String(transform ?? ''))?.[1] ?? 0)
const colorOf = (css: CSSProperties): string | undefined => (css.background ?? css.backgroundColor)?.toString()

const weights: Record<string, number> = { normal: 400, bold: 700 }

const styledText = ({ text: value, css }: PosterText): PosterNode =>
  text(value, {
    size: sizeOf(css.fontSize),
    color: css.color,
    bold: weights[String(css.fontWeight)] ?? (Number(css.fontWeight) || 400),
    strike: String(css.textDecoration ?? '').includes('line-through'),
    margin: css.margin
      ? sidesOf(css.margin)
      : [sizeOf(css.marginTop) ?? 0, sizeOf(css.marginRight) ?? 0, sizeOf(css.marginBottom) ?? 0, sizeOf(css.marginLeft) ?? 0],
    skew: skewOf(css),
  })

const placeOf = (css: CSSProperties): { top?: number; bottom?: number } => {
  const bottom = sizeOf(css.bottom)
  return { top: sizeOf(css.top) ?? (bottom === undefined ? 0 : undefined), bottom }
}

function ownRow(item: PosterText): PosterNode {
  const { bgCss, boxCss = {} } = item
  // Whoever shifts the row by half its own width wants it in the middle.
  const left = String(boxCss.transform ?? '').includes('translateX(-50%)') ? undefined : sizeOf(boxCss.left)
  return row({ at: { ...placeOf(boxCss), left: left ?? 0, right: 0 }, justify: left ? 'start' : 'center' }, [
    bgCss
      ? box({ background: colorOf(bgCss), radius: sizeOf(bgCss.borderRadius), padding: sidesOf(bgCss.padding), skew: skewOf(bgCss) }, [
          styledText(item),
        ])
      : styledText(item),
  ])
}

/** Each text where it wants to stand, or else all in one column. */
function posterBoardTextViews({ posterTexts = [], posterTextCss = {} }: PosterBoardInfo): PosterNode[] {
  if (!posterTexts.length) return []
  if (posterTexts.some(({ boxCss }) => boxCss)) return posterTexts.map(ownRow)
  const place = placeOf({ top: '80rpx', ...posterTextCss })
  return [box({ at: { ...place, left: 0, right: 0 }, align: 'center' }, posterTexts.map(styledText))]
}

const captionHeight = 34
/** From the board's lower edge to the code's upper one. */
const codeRoom = 60 + captionHeight + 20 + 300

/** How far down the texts reach. */
function textsEnd({ posterTexts = [], posterTextCss = {} }: PosterBoardInfo): number {
  const heights = posterTexts.map(({ css, bgCss = {} }) => {
    const [top, , bottom] = sidesOf(bgCss.padding)
    return (sizeOf(css.fontSize) ?? 28) * 1.4 + top + bottom
  })
  if (!posterTexts.some(({ boxCss }) => boxCss)) {
    return heights.reduce((sum, height) => sum + height, heights.length ? (sizeOf(posterTextCss.top) ?? 80) : 0)
  }
  return Math.max(...posterTexts.map(({ boxCss = {} }, index) => (sizeOf(boxCss.top) ?? 0) + heights[index]!))
}

/** The wanted colour, unless nobody could read it on this background. */
function readableColor(wanted: string, background: string): string {
  const [text, under] = [brightness(wanted), brightness(background)]
  if (text === undefined || under === undefined || Math.abs(text - under) >= 70) return wanted
  return under < 170 ? '#fff' : '#666'
}

export function posterBoard(info: PosterBoardInfo, code: PosterNode): PosterNode {
  const { bgColor = '#fff', boxCss = {}, posterBg, color = '#999' } = info
  const texts = textsEnd(info)
  return box(
    {
      width: boardWidth,
      height: sizeOf(boxCss.height),
      // The code covers no text, however low the background picture is.
      minHeight: Math.max(sizeOf(boxCss.minHeight) ?? 700, texts && texts + 30 + codeRoom),
      padding: boxCss.padding
        ? sidesOf(boxCss.padding)
        : [sizeOf(boxCss.paddingTop) ?? 0, 0, sizeOf(boxCss.paddingBottom) ?? (bgColor === 'transparent' ? 0 : 300), 0],
      // A picture's clear parts turn black in albums and chats.
      background: colorOf(boxCss) ?? (bgColor === 'transparent' ? '#fff' : bgColor),
      radius: sizeOf(boxCss.borderRadius),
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
