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
  data.forEach((row, r) => {
    row.forEach((dark, c) => {
      // Rounded to whole pixels, so that no seams show between the squares.
      const [left, right, top, bottom] = [c, c + 1, r, r + 1].map((at) => margin + Math.round((at * width) / size)) as [
        number,
        number,
        number,
        number,
      ]
      if (dark) context.fillRect(left, top, right - left, bottom - top)
    })
  })
}

function fillDisc(context: CanvasRenderingContext2D, x: number, y: number, radius: number): void {
  context.beginPath()
  context.arc(x, y, radius, 0, 2 * Math.PI)
  context.fill()
}

function drawDots(context: CanvasRenderingContext2D, { size, data }: Code, margin: number, width: number): void {
  const module = width / size
  const isCorner = (r: number, c: number): boolean => (r < 7 && (c < 7 || c >= size - 7)) || (r >= size - 7 && c < 7)
  data.forEach((row, r) => {
    row.forEach((dark, c) => {
      if (dark && !isCorner(r, c)) fillDisc(context, margin + (c + 0.5) * module, margin + (r + 0.5) * module, 0.425 * module)
    })
  })
  const near = margin + 3.5 * module
  const far = margin + width - 3.5 * module
  context.lineWidth = module
  for (const [x, y] of [
    [near, near],
    [far, near],
    [near, far],
  ] as const) {
    context.beginPath()
    context.arc(x, y, 3 * module, 0, 2 * Math.PI)
    context.stroke()
    fillDisc(context, x, y, 1.5 * module)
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
  const { margin = 0, backgroundColor = '#ffffff', foregroundColor = '#000000', styled, centerColor = '#161823', logo } = look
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

/** Creates a QR code as a picture file and resolves with its path. Rejects if the text is empty or too long for a QR code. */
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
