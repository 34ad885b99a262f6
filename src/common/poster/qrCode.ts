import { encode } from 'uqr'
import { exportCanvas } from './exportCanvas'
import { loadPicture } from './pictures'

export interface QrCodeLook {
  /** The width of the white border, in px. */
  margin?: number
  backgroundColor?: string
  foregroundColor?: string
  /** The share of the code that may be covered, from L (7 %) to H (30 %). */
  level?: 'L' | 'M' | 'Q' | 'H'
  /** Draws round dots around a disc, instead of squares. */
  styled?: boolean
  /** The colour of the disc. */
  centerColor?: string
  /** A picture inside the disc. */
  logo?: CanvasImageSource
}

interface Code {
  /** The number of squares on each side. */
  size: number
  data: boolean[][]
}

function drawSquares(context: CanvasRenderingContext2D, { size, data }: Code, margin: number, width: number): void {
  /** Where the square with this index begins. Rounded to whole pixels, so that no seams show between the squares. */
  const startOf = (index: number): number => margin + Math.round((index * width) / size)
  data.forEach((squares, row) => {
    squares.forEach((isDark, column) => {
      if (!isDark) return
      const left = startOf(column)
      const top = startOf(row)
      context.fillRect(left, top, startOf(column + 1) - left, startOf(row + 1) - top)
    })
  })
}

function fillDisc(context: CanvasRenderingContext2D, x: number, y: number, radius: number): void {
  context.beginPath()
  context.arc(x, y, radius, 0, 2 * Math.PI)
  context.fill()
}

function drawDots(context: CanvasRenderingContext2D, { size, data }: Code, margin: number, width: number): void {
  const dot = width / size
  /** Whether the dot belongs to one of the large marks in three of the corners. They are 7 dots wide. */
  const isInMark = (row: number, column: number): boolean =>
    (row < 7 && (column < 7 || column >= size - 7)) || (row >= size - 7 && column < 7)
  data.forEach((dots, row) => {
    dots.forEach((isDark, column) => {
      if (isDark && !isInMark(row, column))
        fillDisc(context, margin + (column + 0.5) * dot, margin + (row + 0.5) * dot, 0.425 * dot)
    })
  })
  // The centres of these marks.
  const near = margin + 3.5 * dot
  const far = margin + width - 3.5 * dot
  context.lineWidth = dot
  for (const [x, y] of [
    [near, near],
    [far, near],
    [near, far],
  ] as const) {
    context.beginPath()
    context.arc(x, y, 3 * dot, 0, 2 * Math.PI)
    context.stroke()
    fillDisc(context, x, y, 1.5 * dot)
  }
}

function drawCenter(context: CanvasRenderingContext2D, size: number, color: string, logo?: CanvasImageSource): void {
  const middle = size / 2
  const radius = 0.14 * size
  context.fillStyle = color
  fillDisc(context, middle, middle, radius)
  if (!logo) return
  const inner = radius * 0.84
  context.beginPath()
  context.arc(middle, middle, inner, 0, 2 * Math.PI)
  context.clip()
  context.drawImage(logo, middle - inner, middle - inner, 2 * inner, 2 * inner)
}

/** Draws a QR code at 0, 0. Throws if the text is too long for a QR code. */
export function drawQrCode(context: CanvasRenderingContext2D, text: string, size: number, look: QrCodeLook = {}): void {
  const {
    margin = 0,
    backgroundColor = '#ffffff',
    foregroundColor = '#000000',
    styled,
    centerColor = '#161823',
    logo,
  } = look
  const code = encode(text, { ecc: look.level ?? (styled ? 'H' : 'Q'), border: 0 })
  context.save()
  context.fillStyle = backgroundColor
  context.fillRect(0, 0, size, size)
  context.fillStyle = foregroundColor
  context.strokeStyle = foregroundColor
  if (styled) {
    drawDots(context, code, margin, size - 2 * margin)
    drawCenter(context, size, centerColor, logo)
  } else drawSquares(context, code, margin, size - 2 * margin)
  context.restore()
}

export interface QrCodeOptions extends Omit<QrCodeLook, 'logo'> {
  text: string
  /** The URL of a picture. */
  logo?: string
  /** Width and height of the picture, in px. */
  size?: number
}

/**
 * Creates a QR code as a picture file and resolves with its path. Rejects if the text is empty
 * or too long for a QR code.
 */
export async function makeQrCode({ text, size = 258, logo, ...look }: QrCodeOptions): Promise<string> {
  if (!text) throw new Error('A QR code needs a text')
  const canvas = document.createElement('canvas')
  canvas.width = size
  canvas.height = size
  const context = canvas.getContext('2d')
  if (!context) throw new Error('The QR code can not be drawn')
  drawQrCode(context, text, size, { ...look, logo: logo ? await loadPicture(logo) : undefined })
  return exportCanvas(canvas)
}
