/** One size for all sides, [above and below, left and right], or [top, right, bottom, left]. */
export type Sides = number | readonly [number, number] | readonly [number, number, number, number]

/** All sizes are in rpx: 750 are the poster's usual width. */
export interface Placing {
  width?: number
  height?: number
  margin?: Sides
  /** In a row: takes the width that the others leave. */
  grow?: boolean
  /** Stands here in its box, over what lies there, and takes no room. Two opposite sides also give its size. */
  at?: { top?: number; right?: number; bottom?: number; left?: number }
  /** Leans by so many degrees: with 12 its top stands to the left, with -12 to the right. */
  skew?: number
}

export interface BoxLook extends Placing {
  /** In a column boxes and pictures fill the width, unless `align` says otherwise. */
  direction?: 'column' | 'row'
  minHeight?: number
  padding?: Sides
  gap?: number
  /** Along the direction. */
  justify?: 'start' | 'center' | 'end' | 'between'
  /** Across the direction. "baseline" is for rows of texts. */
  align?: 'stretch' | 'start' | 'center' | 'end' | 'baseline'
  /** A colour, or two from top to bottom. */
  background?: string | readonly [string, string]
  /** What lies in a rounded box is cut off at its edges. */
  radius?: Radius
  border?: { color: string; width?: number; dashed?: boolean /** Only the line below. */; below?: boolean }
}

/** One for all corners, or [top left, top right, bottom right, bottom left]. */
export type Radius = number | readonly [number, number, number, number]

export interface TextLook extends Placing {
  /** 28 when none is given. */
  size?: number
  color?: string
  /** true is 700. */
  bold?: boolean | number
  /** In parts of the size; 1.4 when none is given. */
  lineHeight?: number
  /** The most lines; what is cut ends in "…". */
  lines?: number
  align?: 'left' | 'center' | 'right'
  /** Struck through. */
  strike?: boolean
}

export interface PictureLook extends Placing {
  /** Without a height, or where it needn't fill the width, the picture keeps its shape. "cover" crops, "contain" leaves bands. */
  fit?: 'cover' | 'contain'
  radius?: Radius
  /** Without this picture the poster is worth nothing: it fails. */
  required?: boolean
  /** How often it is asked for again when it doesn't come. */
  retries?: number
}

export interface QrCodeNodeLook extends Placing {
  size?: number
  /** The white border. */
  border?: number
  radius?: number
  color?: string
  /** Round dots around the logo. */
  styled?: boolean
  /** Address of a picture for the middle. */
  logo?: string
}

export type PosterBox = BoxLook & { type: 'box'; children: readonly PosterNode[] }
export type PosterText = TextLook & { type: 'text'; text: string }
/** A picture's address, or one that is loaded already. */
export type PosterPicture = PictureLook & { type: 'picture'; source: string | HTMLImageElement }
export type PosterQrCode = QrCodeNodeLook & { type: 'qrCode'; text: string }
export type PosterNode = PosterBox | PosterText | PosterPicture | PosterQrCode

type Maybe<T> = T | false | null | undefined | '' | 0

/** What isn't there is left out: `box({}, [price > 0 && text(price)])`. */
export const box = (look: BoxLook, children: readonly Maybe<PosterNode>[] = []): PosterBox => ({
  ...look,
  type: 'box',
  children: children.filter((child): child is PosterNode => Boolean(child)),
})
export const row = (look: BoxLook, children: readonly Maybe<PosterNode>[]): PosterBox => box({ direction: 'row', ...look }, children)
export const text = (value: string | number | null | undefined, look: TextLook = {}): PosterText => ({
  ...look,
  type: 'text',
  text: String(value ?? ''),
})
export const picture = (source: string | HTMLImageElement, look: PictureLook = {}): PosterPicture => ({ ...look, type: 'picture', source })
export const qrCode = (link: string, look: QrCodeNodeLook = {}): PosterQrCode => ({ ...look, type: 'qrCode', text: link })
