/** One size for all sides, [top and bottom, left and right], or [top, right, bottom, left]. */
export type Sides = number | readonly [number, number] | readonly [number, number, number, number]

/** The position and size of a node. All sizes are in rpx, and a poster is usually 750 rpx wide. */
export interface Placing {
  width?: number
  height?: number
  margin?: Sides
  /** In a row, the node takes the remaining width. */
  grow?: boolean
  /**
   * Places the node at this position in its box, on top of the other nodes, like `position: absolute` in CSS. Two
   * opposite sides also determine its size.
   */
  at?: { top?: number; right?: number; bottom?: number; left?: number }
  /** Skews the node by this angle in degrees: 12 moves its top to the left, -12 to the right. */
  skew?: number
}

export interface BoxLook extends Placing {
  /** In a column, boxes and pictures fill the width unless `align` says otherwise. */
  direction?: 'column' | 'row'
  minHeight?: number
  padding?: Sides
  gap?: number
  /** The alignment along the direction. */
  justify?: 'start' | 'center' | 'end' | 'between'
  /** The alignment across the direction. 'baseline' is for rows of text. */
  align?: 'stretch' | 'start' | 'center' | 'end' | 'baseline'
  /** A colour, or two for a gradient from top to bottom. */
  background?: string | readonly [string, string]
  /** The content of a rounded box is clipped at its edges. */
  radius?: Radius
  border?: {
    color: string
    width?: number
    dashed?: boolean
    /** Draws only the bottom edge. */
    below?: boolean
  }
}

/** One radius for all corners, or [top left, top right, bottom right, bottom left]. */
export type Radius = number | readonly [number, number, number, number]

export interface TextLook extends Placing {
  /** The font size. The default is 28. */
  size?: number
  color?: string
  /** `true` means 700. */
  bold?: boolean | number
  /** Relative to the font size. The default is 1.4. */
  lineHeight?: number
  /** The maximum number of lines. A text that is cut off ends with "…". */
  lines?: number
  align?: 'left' | 'center' | 'right'
  /** Draws a line through the text. */
  strike?: boolean
}

export interface PictureLook extends Placing {
  /**
   * 'cover' crops the picture, 'contain' leaves empty bands. Without a height, or if it doesn't have to fill the width,
   * the picture keeps its aspect ratio.
   */
  fit?: 'cover' | 'contain'
  radius?: Radius
  /** If this picture can't be loaded, rendering fails, because the poster would be useless without it. */
  required?: boolean
  /** How often loading is retried after a failure. */
  retries?: number
}

export interface QrCodeNodeLook extends Placing {
  size?: number
  /** The width of the white border. */
  border?: number
  radius?: number
  color?: string
  /** Draws round dots around the logo, instead of squares. */
  styled?: boolean
  /** The URL of a picture for the centre. */
  logo?: string
}

export type PosterBox = BoxLook & { type: 'box'; children: readonly PosterNode[] }
export type PosterText = TextLook & { type: 'text'; text: string }
/** `source` is the URL of a picture, or a picture that has already loaded. */
export type PosterPicture = PictureLook & { type: 'picture'; source: string | HTMLImageElement }
export type PosterQrCode = QrCodeNodeLook & { type: 'qrCode'; text: string }
export type PosterNode = PosterBox | PosterText | PosterPicture | PosterQrCode

type Maybe<T> = T | false | null | undefined | '' | 0

/** Children that are falsy are left out: `box({}, [price > 0 && text(price)])`. */
export const box = (look: BoxLook, children: readonly Maybe<PosterNode>[] = []): PosterBox => ({
  ...look,
  type: 'box',
  children: children.filter((child): child is PosterNode => Boolean(child)),
})
export const row = (look: BoxLook, children: readonly Maybe<PosterNode>[]): PosterBox =>
  box({ direction: 'row', ...look }, children)
export const text = (value: string | number | null | undefined, look: TextLook = {}): PosterText => ({
  ...look,
  type: 'text',
  text: String(value ?? ''),
})
export const picture = (source: string | HTMLImageElement, look: PictureLook = {}): PosterPicture => ({
  ...look,
  type: 'picture',
  source,
})
export const qrCode = (link: string, look: QrCodeNodeLook = {}): PosterQrCode => ({
  ...look,
  type: 'qrCode',
  text: link,
})
