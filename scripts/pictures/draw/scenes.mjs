// The motifs of the app's illustrations: a chestnut that travels in a small boat.
import { ACCENT, at, box, fade } from './shapes.mjs'

const NUT =
  'M50 4C55 4 58 13 68 21C85 34 97 46 97 65C97 85 78 95 50 95C22 95 3 85 3 65C3 46 15 34 32 21C42 13 45 4 50 4Z'
const HULL = 'M0 0C36 22 164 22 200 0C196 44 168 68 132 68H68C32 68 4 44 0 0Z'

const eyes = '<circle cx="36" cy="52" r="4.8" fill="#43200F"/><circle cx="64" cy="52" r="4.8" fill="#43200F"/>'
const line = (path) => `<path d="${path}" fill="none" stroke="#43200F" stroke-width="3.8" stroke-linecap="round"/>`
const cheeks = '<g fill="#FF9585" opacity=".8"><circle cx="24" cy="60" r="6"/><circle cx="76" cy="60" r="6"/></g>'
const faces = {
  none: '',
  happy: eyes + cheeks + line('M42 58q8 9 16 0'),
  worried: eyes + cheeks + line('M44 64q6 -6 12 0M29 43l8 -4M71 43l-8 -4'),
}

/** 100 wide and high. */
export function chestnut(face = 'happy') {
  return (
    chestnutShape('#F6CF9B') +
    `<path d="M50 4C55 4 58 13 68 21C85 34 97 46 97 65Q97 68 96 71C82 77 66 79 50 79S18 77 4 71Q3 68 3 65C3 46 15 34 32 21C42 13 45 4 50 4Z" fill="${fade('#C9793F', '#A9572A', 'down')}"/>` +
    '<path d="M24 40Q31 31 41 25" fill="none" stroke="#E9AC78" stroke-width="5" stroke-linecap="round"/>' +
    faces[face]
  )
}

export function chestnutShape(fill) {
  return `<path d="${NUT}" fill="${fill}"/>`
}

export function chestnutOutline(color) {
  return `<path d="${NUT}" fill="#fff" fill-opacity=".6" stroke="${color}" stroke-width="3.5" stroke-dasharray="9 8" stroke-linecap="round"/>`
}

/** 200 wide, 68 high. Draw what it carries first, so that the boat covers the lower part of it. */
function boat(hull = fade('#FF7BA5', ACCENT, 'down')) {
  return `<path d="${HULL}" fill="${hull}"/><path d="M3 14C40 34 160 34 197 14" fill="none" stroke="#fff" stroke-width="5" opacity=".55"/>`
}

/** A row of waves, each 40 long. */
function waves(count, color, stroke = 7) {
  return `<path d="M0 6${'q10 -12 20 0t20 0'.repeat(count)}" fill="none" stroke="${color}" stroke-width="${stroke}" stroke-linecap="round"/>`
}

/** 100 wide, 56 high. */
export function cloud(color = '#fff') {
  return `<path d="M22 56A20 20 0 0 1 20 16A28 28 0 0 1 72 14A21 21 0 0 1 78 56Z" fill="${color}"/>`
}

/** The app's logo without its background, 100 wide and high. */
export function mark(nut = chestnut('none'), color = '#fff') {
  return (
    at(23, 4, nut, { scale: 0.54 }) +
    at(3, 37, `<path d="${HULL}" fill="${color}"/>`, { scale: 0.47 }) +
    at(15, 80, waves(3, color, 9), { scale: 0.58, opacity: 0.8 })
  )
}

export function logoParts(size, radius = 0.23) {
  return (
    box(size, size, size * radius, fade('#FF6496', ACCENT, 'down')) +
    at(size * 0.1, size * 0.1, mark(), { scale: size * 0.008 })
  )
}

/** A scene of 400 by 300: the boat on the water, what it carries, and anything in the air above it. */
export function afloat({ sky, cargo, air = '' }) {
  return (
    `<path d="M24 240C-4 160 44 84 128 78C166 24 262 18 304 74C384 84 410 172 372 240Z" fill="${sky}"/>` +
    air +
    at(144, 84, cargo, { scale: 1.12 }) +
    at(80, 158, boat(), { scale: 1.2 }) +
    at(40, 230, waves(8, '#8CCBFF')) +
    at(100, 250, waves(5, '#BFE2FF', 6))
  )
}
