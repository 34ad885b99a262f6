import { baselineOf, layOut, lineHeightOf, type Measures, type Placed, textSize } from './layout'
import { drawQrCode } from './qrCode'
import type { PosterBox, PosterNode, PosterPicture, PosterQrCode, PosterText, Radius } from './tree'

/** The loaded pictures by URL. Those that failed to load are missing. */
export type Pictures = ReadonlyMap<string, HTMLImageElement>

const pictureOf = ({ source }: PosterPicture, pictures: Pictures): HTMLImageElement | undefined =>
  typeof source === 'string' ? pictures.get(source) : source

const fontOf = (node: PosterText, family: string): string =>
  `${node.bold === true ? 700 : node.bold || 400} ${textSize(node)}px ${family}`

function outline(context: CanvasRenderingContext2D, width: number, height: number, radius: Radius = 0): void {
  const [topLeft, topRight, bottomRight, bottomLeft] =
    typeof radius === 'number' ? [radius, radius, radius, radius] : radius
  const maxRadius = Math.min(width, height) / 2
  context.beginPath()
  context.moveTo(Math.min(topLeft, maxRadius), 0)
  context.arcTo(width, 0, width, height, Math.min(topRight, maxRadius))
  context.arcTo(width, height, 0, height, Math.min(bottomRight, maxRadius))
  context.arcTo(0, height, 0, 0, Math.min(bottomLeft, maxRadius))
  context.arcTo(0, 0, width, 0, Math.min(topLeft, maxRadius))
  context.closePath()
}

function drawBox(context: CanvasRenderingContext2D, node: PosterBox, width: number, height: number): void {
  const { background, border } = node
  if (background) {
    if (typeof background === 'string') context.fillStyle = background
    else {
      const gradient = context.createLinearGradient(0, 0, 0, height)
      gradient.addColorStop(0, background[0])
      gradient.addColorStop(1, background[1])
      context.fillStyle = gradient
    }
    outline(context, width, height, node.radius)
    context.fill()
  }
  if (border) {
    context.save()
    context.strokeStyle = border.color
    context.lineWidth = border.width ?? 1
    if (border.dashed) context.setLineDash([8, 6])
    if (border.below) {
      context.beginPath()
      context.moveTo(0, height)
      context.lineTo(width, height)
    } else outline(context, width, height, node.radius)
    context.stroke()
    context.restore()
  }
}

function drawText(context: CanvasRenderingContext2D, node: PosterText, { lines, width }: Placed, family: string): void {
  context.font = fontOf(node, family)
  context.fillStyle = node.color ?? '#222'
  lines.forEach((line, index) => {
    const lineWidth = context.measureText(line).width
    let x = 0
    if (node.align === 'center') x = (width - lineWidth) / 2
    if (node.align === 'right') x = width - lineWidth
    const y = index * lineHeightOf(node) + baselineOf(node)
    context.fillText(line, x, y)
    if (node.strike) context.fillRect(x, y - textSize(node) * 0.34, lineWidth, Math.max(1, textSize(node) / 16))
  })
}

function drawPicture(
  context: CanvasRenderingContext2D,
  node: PosterPicture,
  width: number,
  height: number,
  pictures: Pictures,
): void {
  const shown = pictureOf(node, pictures)
  context.save()
  outline(context, width, height, node.radius)
  context.clip()
  if (shown) {
    const scales = [width / shown.naturalWidth, height / shown.naturalHeight]
    const scale = node.fit === 'contain' ? Math.min(...scales) : Math.max(...scales)
    const shownWidth = shown.naturalWidth * scale
    const shownHeight = shown.naturalHeight * scale
    context.drawImage(shown, (width - shownWidth) / 2, (height - shownHeight) / 2, shownWidth, shownHeight)
  } else {
    // The placeholder: a light field with a sun over a hill.
    const size = Math.min(width, height) * 0.3
    context.fillStyle = '#f3f4f6'
    context.fillRect(0, 0, width, height)
    context.translate((width - size) / 2, (height - size) / 2)
    context.fillStyle = '#d5d8de'
    context.beginPath()
    context.moveTo(0, size * 0.9)
    context.lineTo(size * 0.38, size * 0.35)
    context.lineTo(size * 0.6, size * 0.66)
    context.lineTo(size * 0.72, size * 0.52)
    context.lineTo(size, size * 0.9)
    context.fill()
    context.beginPath()
    context.arc(size * 0.76, size * 0.24, size * 0.1, 0, 2 * Math.PI)
    context.fill()
  }
  context.restore()
}

function drawCode(context: CanvasRenderingContext2D, node: PosterQrCode, size: number, pictures: Pictures): void {
  // Drawn on a larger canvas of its own, so that its squares are whole pixels.
  const canvas = document.createElement('canvas')
  canvas.width = Math.ceil(size * 4)
  canvas.height = canvas.width
  drawQrCode(canvas.getContext('2d')!, node.text, canvas.width, {
    margin: (node.border ?? 10) * 4,
    foregroundColor: node.color,
    styled: node.styled,
    logo: node.logo ? pictures.get(node.logo) : undefined,
  })
  context.save()
  outline(context, size, size, node.radius)
  context.clip()
  context.imageSmoothingQuality = 'high'
  context.drawImage(canvas, 0, 0, size, size)
  context.restore()
}

/** Draws a poster that is `pixelWidth` px wide. */
export function drawPoster(poster: PosterNode, pictures: Pictures, pixelWidth: number): HTMLCanvasElement {
  const canvas = document.createElement('canvas')
  const context = canvas.getContext('2d')
  if (!context) throw new Error('POSTER_PAINTER_MISSING')
  const family = getComputedStyle(document.body).fontFamily || 'sans-serif'
  const measures: Measures = {
    textWidth(text, node) {
      context.font = fontOf(node, family)
      return context.measureText(text).width
    },
    pictureShape(node) {
      const shown = pictureOf(node, pictures)
      return shown ? shown.naturalHeight / shown.naturalWidth : 1
    },
  }
  const tree = layOut(poster, poster.width ?? 750, measures)
  const scale = pixelWidth / tree.width
  canvas.width = pixelWidth
  canvas.height = Math.round(tree.height * scale)
  context.scale(scale, scale)

  const draw = (placed: Placed): void => {
    const { node, x, y, width, height } = placed
    context.save()
    context.translate(x, y)
    if (node.skew) {
      const lean = Math.tan((node.skew * Math.PI) / 180)
      context.transform(1, 0, lean, 1, (-lean * height) / 2, 0)
    }
    if (node.type === 'box') drawBox(context, node, width, height)
    else if (node.type === 'text') drawText(context, node, placed, family)
    else if (node.type === 'picture') drawPicture(context, node, width, height, pictures)
    else drawCode(context, node, width, pictures)
    if (node.type === 'box' && node.radius) {
      outline(context, width, height, node.radius)
      context.clip()
    }
    placed.children.forEach(draw)
    context.restore()
  }
  draw(tree)
  return canvas
}
