// The functions that the picture tables use. A picture is an SVG text. Its parts are SVG snippets: each is drawn in its
// own small coordinate system, which starts at 0,0, and `at` puts it in place.
import { createRequire } from 'node:module'

export const FONT_FAMILY = 'Noto Sans CJK SC'

export const ACCENT = '#FF3B79'
export const PINK = '#FF5289'
export const RED = '#FF2D35'
export const INK = '#222222'
export const GREEN = '#1FBF6B'
export const PALE = '#C5CAD3'

const require = createRequire(import.meta.url)
const iconSets = {
  tabler: require('@iconify-json/tabler/icons.json'),
  emoji: require('@iconify-json/fluent-emoji-flat/icons.json'),
}

/**
 * A complete picture. Its size is that of the file in pixels, two to three times the size at which the app shows it.
 */
export function picture(width, height, ...parts) {
  const body = parts.join('')
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${fadesOf(body)}${body}</svg>`
}

export function at(x, y, part, { scale = 1, turn = 0, opacity = 1 } = {}) {
  return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})" opacity="${opacity}">${part}</g>`
}

/**
 * An icon from the installed sets, `size` pixels wide and high. "tabler:home" is drawn in the given colour,
 * "emoji:rocket" has its own colours. `stroke` is the width of the lines in an icon of 24 px.
 */
export function glyph(name, size, color = INK, { stroke = 2 } = {}) {
  const [set, icon] = name.split(':')
  const found = iconSets[set]?.icons[icon]
  if (!found) throw new Error(`There is no icon "${name}"`)
  const box = found.width ?? iconSets[set].width ?? 24
  const body = found.body.replaceAll('stroke-width="2"', `stroke-width="${stroke}"`)
  return `<g color="${color}" transform="scale(${size / box})">${body}</g>`
}

/**
 * A gradient from one colour to another, to be used as a fill. Its direction is "down", "right"
 * or, by default, diagonal.
 */
export function fade(from, to, way = 'across') {
  return `url(#fade-${way}-${from.slice(1)}-${to.slice(1)})`
}

function fadesOf(body) {
  const ends = { down: 'x2="0" y2="1"', right: 'x2="1" y2="0"', across: 'x2="1" y2="1"' }
  const used = new Set([...body.matchAll(/url\(#(fade-(\w+)-(\w+)-(\w+))\)/g)].map((match) => match.slice(1).join(' ')))
  const fades = [...used].map((fade) => {
    const [id, way, from, to] = fade.split(' ')
    return `<linearGradient id="${id}" x1="0" y1="0" ${ends[way]}><stop stop-color="#${from}"/><stop offset="1" stop-color="#${to}"/></linearGradient>`
  })
  return fades.length ? `<defs>${fades.join('')}</defs>` : ''
}

/** Bold text, centred around the given point. */
export function words(text, x, y, size, color = '#fff') {
  return `<text x="${x}" y="${y + size * 0.38}" text-anchor="middle" font-family="${FONT_FAMILY}" font-weight="700" font-size="${size}" fill="${color}">${text}</text>`
}

export function disc(size, fill) {
  return `<circle cx="${size / 2}" cy="${size / 2}" r="${size / 2}" fill="${fill}"/>`
}

export function box(width, height, radius, fill) {
  return `<rect width="${width}" height="${height}" rx="${radius}" fill="${fill}"/>`
}

/** A picture that consists of a single icon. */
export function icon(name, color, { size = 72, stroke = 2 } = {}) {
  return picture(size, size, glyph(name, size, color, { stroke }))
}

/** An icon on a coloured disc. */
export function roundIcon(name, background, { size = 132, color = '#fff', fill = 0.6, stroke = 2 } = {}) {
  const edge = (size * (1 - fill)) / 2
  return picture(size, size, disc(size, background), at(edge, edge, glyph(name, size * fill, color, { stroke })))
}
