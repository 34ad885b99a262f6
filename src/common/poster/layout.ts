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
 * Computes the positions and sizes of all nodes in a tree. `available` is the width that the tree may take. With
 * `fill`, a node without its own width takes all of it.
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
      const naturalWidth =
        fill || !node.height ? available : Math.min(available, node.height / measures.pictureShape(node))
      const width = node.width ?? naturalWidth
      return placed(width, node.height ?? width * measures.pictureShape(node))
    }
    case 'qrCode': {
      const size = node.size ?? node.width ?? available
      return placed(size, size)
    }
    case 'box':
      if (fill || node.width !== undefined) return layOutBox(node, node.width ?? available, measures)
      return layOutBox(node, Math.min(available, contentWidth(node, available, measures)), measures)
  }
}

const isInFlow = (node: PosterNode): boolean => !node.at

/** The width that a box needs for its content. */
function contentWidth(node: PosterBox, available: number, measures: Measures): number {
  const [, right, , left] = sidesOf(node.padding)
  const widths = node.children.filter(isInFlow).map((child) => {
    const [, marginRight, , marginLeft] = sidesOf(child.margin)
    return (
      layOut(child, available - left - right - marginLeft - marginRight, measures, false).width +
      marginLeft +
      marginRight
    )
  })
  if (node.direction !== 'row') return Math.max(0, ...widths) + left + right
  const gaps = (node.gap ?? 0) * Math.max(widths.length - 1, 0)
  return sum(widths) + gaps + left + right
}

const sum = (numbers: readonly number[]): number => numbers.reduce((total, number) => total + number, 0)

/** Works like a flexbox in CSS. */
function layOutBox(node: PosterBox, width: number, measures: Measures): Placed {
  const [top, right, bottom, left] = sidesOf(node.padding)
  const isRow = node.direction === 'row'
  const { gap = 0, justify = 'start', align = isRow ? 'start' : 'stretch' } = node
  const innerWidth = width - left - right
  const flow = node.children.filter(isInFlow)
  const gaps = gap * Math.max(flow.length - 1, 0)

  // First, the sizes of the children.
  const children = new Map<PosterNode, Placed>()
  if (isRow) {
    let rest = innerWidth - gaps
    // Nodes with `grow` come last and get the remaining width.
    for (const child of [...flow.filter(({ grow }) => !grow), ...flow.filter(({ grow }) => grow)]) {
      const [, marginRight, , marginLeft] = sidesOf(child.margin)
      const placed = layOut(child, Math.max(rest - marginLeft - marginRight, 0), measures, child.grow ?? false)
      children.set(child, placed)
      rest -= placed.width + marginLeft + marginRight
    }
  } else {
    for (const child of flow) {
      const [, marginRight, , marginLeft] = sidesOf(child.margin)
      children.set(child, layOut(child, innerWidth - marginLeft - marginRight, measures, align === 'stretch'))
    }
  }
  const items = flow.map((child) => {
    const placed = children.get(child)!
    const [marginTop, marginRight, marginBottom, marginLeft] = sidesOf(child.margin)
    return {
      placed,
      marginTop,
      marginLeft,
      outerWidth: placed.width + marginLeft + marginRight,
      outerHeight: placed.height + marginTop + marginBottom,
      /** The distance from the top of the item to its first baseline. */
      baseline: firstBaseline(placed),
    }
  })

  // Then, the height of the box. `rowBaseline` is for rows that are aligned by their baseline.
  const rowBaseline = Math.max(0, ...items.map(({ marginTop, baseline }) => marginTop + baseline))
  const outerHeights = items.map(({ outerHeight }) => outerHeight)
  let contentHeight = isRow ? Math.max(0, ...outerHeights) : sum(outerHeights) + gaps
  // Moving items down to the common baseline can make the row higher.
  if (isRow && align === 'baseline') {
    contentHeight = Math.max(0, ...items.map(({ placed, baseline }) => rowBaseline - baseline + placed.height))
  }
  const height = node.height ?? Math.max(contentHeight + top + bottom, node.minHeight ?? 0)
  const innerHeight = height - top - bottom

  // Finally, the positions of the children: one after the other along the direction, and aligned across it.
  const free = isRow ? innerWidth - sum(items.map(({ outerWidth }) => outerWidth)) - gaps : innerHeight - contentHeight
  const between = justify === 'between' && flow.length > 1 ? Math.max(free, 0) / (flow.length - 1) : 0
  let position = isRow ? left : top
  if (justify === 'center') position += free / 2
  if (justify === 'end') position += free
  for (const { placed, marginTop, marginLeft, outerWidth, outerHeight, baseline } of items) {
    const freeAcross = isRow ? innerHeight - outerHeight : innerWidth - outerWidth
    let shift = 0
    if (align === 'center') shift = freeAcross / 2
    if (align === 'end') shift = freeAcross
    if (isRow) {
      placed.x = position + marginLeft
      placed.y = top + (align === 'baseline' ? rowBaseline - baseline : marginTop + shift)
      position += outerWidth + gap + between
    } else {
      placed.x = left + marginLeft + shift
      placed.y = position + marginTop
      position += outerHeight + gap + between
    }
  }

  for (const child of node.children) {
    if (child.at) children.set(child, placeAt(child, child.at, width, height, measures))
  }
  return { node, x: 0, y: 0, width, height, lines: [], children: node.children.map((child) => children.get(child)!) }
}

/** Lays out a node that has a fixed position in its box. */
function placeAt(
  node: PosterNode,
  at: NonNullable<PosterNode['at']>,
  width: number,
  height: number,
  measures: Measures,
): Placed {
  const { top, right, bottom, left } = at
  const fillsWidth = left !== undefined && right !== undefined
  const sized = top !== undefined && bottom !== undefined ? { ...node, height: height - top - bottom } : node
  const placed = layOut(sized, width - (left ?? 0) - (right ?? 0), measures, fillsWidth)
  placed.x = left ?? (right === undefined ? 0 : width - right - placed.width)
  placed.y = top ?? (bottom === undefined ? 0 : height - bottom - placed.height)
  return placed
}
