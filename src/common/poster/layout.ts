import { textLines } from './textLines'
import type { PosterBox, PosterNode, PosterPicture, PosterText, Sides } from './tree'

/** The position of a node in its box, and its size. */
export interface Placed {
  node: PosterNode
  x: number
  y: number
  width: number
  height: number
  /** The lines of a text node. */
  lines: string[]
  children: Placed[]
}

export interface Measures {
  textWidth: (text: string, node: PosterText) => number
  /** The picture's height divided by its width. */
  pictureShape: (node: PosterPicture) => number
}

export const sidesOf = (sides: Sides = 0): [top: number, right: number, bottom: number, left: number] => {
  if (typeof sides === 'number') return [sides, sides, sides, sides]
  const [top, right, bottom = top, left = right] = sides
  return [top, right, bottom, left]
}

export const textSize = ({ size = 28 }: PosterText): number => size
export const lineHeightOf = (node: PosterText): number => textSize(node) * (node.lineHeight ?? 1.4)
/** The distance from the top of a line to its baseline. */
export const baselineOf = (node: PosterText): number => lineHeightOf(node) / 2 + textSize(node) * 0.36

const firstBaseline = ({ node, height, children }: Placed): number => {
  if (node.type === 'text') return baselineOf(node)
  const [child] = children
  return node.type === 'box' && child ? child.y + firstBaseline(child) : height
}

/**
 * Computes the positions and sizes of all nodes in a tree. `available` is the width that the tree may take. With `fill`, a node without its
 * own width takes all of it.
 */
export function layOut(node: PosterNode, available: number, measures: Measures, fill = true): Placed {
  const placed = (width: number, height: number, more?: Partial<Placed>): Placed => ({
    node,
    x: 0,
    y: 0,
    width,
    height,
    lines: [],
    children: [],
    ...more,
  })
  switch (node.type) {
    case 'text': {
      const limit = node.width ?? available
      const lines = textLines(node.text, limit, (text) => measures.textWidth(text, node), node.lines)
      const width = node.width ?? (fill ? available : Math.max(...lines.map((line) => measures.textWidth(line, node))))
      return placed(width, node.height ?? lines.length * lineHeightOf(node), { lines })
    }
    case 'picture': {
      const naturalWidth = fill || !node.height ? available : Math.min(available, node.height / measures.pictureShape(node))
      const width = node.width ?? naturalWidth
      return placed(width, node.height ?? width * measures.pictureShape(node))
    }
    case 'qrCode': {
      const size = node.size ?? node.width ?? available
      return placed(size, size)
    }
    case 'box':
      return node.width === undefined && !fill
        ? layOutBox(node, Math.min(available, contentWidth(node, available, measures)), measures)
        : layOutBox(node, node.width ?? available, measures)
  }
}

const isInFlow = (node: PosterNode): boolean => !node.at

function contentWidth(node: PosterBox, available: number, measures: Measures): number {
  const [, right, , left] = sidesOf(node.padding)
  const widths = node.children.filter(isInFlow).map((child) => {
    const [, marginRight, , marginLeft] = sidesOf(child.margin)
    return layOut(child, available - left - right - marginLeft - marginRight, measures, false).width + marginLeft + marginRight
  })
  const inner =
    node.direction === 'row'
      ? widths.reduce((sum, width) => sum + width, 0) + (node.gap ?? 0) * Math.max(widths.length - 1, 0)
      : Math.max(0, ...widths)
  return inner + left + right
}

function layOutBox(node: PosterBox, width: number, measures: Measures): Placed {
  const [top, right, bottom, left] = sidesOf(node.padding)
  const isRow = node.direction === 'row'
  const { gap = 0, justify = 'start', align = isRow ? 'start' : 'stretch' } = node
  const inner = width - left - right
  const flow = node.children.filter(isInFlow)

  const children = new Map<PosterNode, Placed>()
  if (isRow) {
    let rest = inner - gap * Math.max(flow.length - 1, 0)
    // Nodes with `grow` come last and get the remaining width.
    for (const child of [...flow].sort((a, b) => Number(a.grow ?? false) - Number(b.grow ?? false))) {
      const [, marginRight, , marginLeft] = sidesOf(child.margin)
      const placed = layOut(child, Math.max(rest - marginLeft - marginRight, 0), measures, child.grow ?? false)
      children.set(child, placed)
      rest -= placed.width + marginLeft + marginRight
    }
  } else {
    for (const child of flow) {
      const [, marginRight, , marginLeft] = sidesOf(child.margin)
      children.set(child, layOut(child, inner - marginLeft - marginRight, measures, align === 'stretch'))
    }
  }

  const margins = (child: PosterNode) => sidesOf(child.margin)
  const outer = (child: PosterNode, along: 'width' | 'height'): number => {
    const [marginTop, marginRight, marginBottom, marginLeft] = margins(child)
    return children.get(child)![along] + (along === 'width' ? marginLeft + marginRight : marginTop + marginBottom)
  }
  const sum = (along: 'width' | 'height'): number =>
    flow.reduce((total, child) => total + outer(child, along), 0) + gap * Math.max(flow.length - 1, 0)

  const baseline = align === 'baseline' ? Math.max(0, ...flow.map((child) => margins(child)[0] + firstBaseline(children.get(child)!))) : 0
  const downTo = (child: PosterNode): number => baseline - firstBaseline(children.get(child)!) + children.get(child)!.height
  const content = isRow
    ? Math.max(0, ...flow.map((child) => (align === 'baseline' ? downTo(child) : outer(child, 'height'))))
    : sum('height')
  const height = node.height ?? Math.max(content + top + bottom, node.minHeight ?? 0)

  const free = isRow ? inner - sum('width') : height - top - bottom - sum('height')
  const between = justify === 'between' && flow.length > 1 ? Math.max(free, 0) / (flow.length - 1) : 0
  let along = (isRow ? left : top) + (justify === 'center' ? free / 2 : justify === 'end' ? free : 0)
  for (const child of flow) {
    const placed = children.get(child)!
    const [marginTop, , , marginLeft] = margins(child)
    const across = (isRow ? height - top - bottom : inner) - outer(child, isRow ? 'height' : 'width')
    const shift = align === 'center' ? across / 2 : align === 'end' ? across : 0
    placed.x = isRow ? along + marginLeft : left + marginLeft + shift
    placed.y = isRow ? top + (align === 'baseline' ? baseline - firstBaseline(placed) : marginTop + shift) : along + marginTop
    along += outer(child, isRow ? 'width' : 'height') + gap + between
  }

  for (const child of node.children) if (child.at) children.set(child, placeAt(child, child.at, width, height, measures))
  return { node, x: 0, y: 0, width, height, lines: [], children: node.children.map((child) => children.get(child)!) }
}

function placeAt(node: PosterNode, at: NonNullable<PosterNode['at']>, width: number, height: number, measures: Measures): Placed {
  const { top, right, bottom, left } = at
  const spans = left !== undefined && right !== undefined
  const sized = top !== undefined && bottom !== undefined ? { ...node, height: height - top - bottom } : node
  const placed = layOut(sized, width - (left ?? 0) - (right ?? 0), measures, spans)
  placed.x = left ?? (right === undefined ? 0 : width - right - placed.width)
  placed.y = top ?? (bottom === undefined ? 0 : height - bottom - placed.height)
  return placed
}
