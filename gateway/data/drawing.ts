import { readFileSync } from 'node:fs'
import { html, raw } from 'hono/html'

interface IconSet {
  icons: Record<string, { body: string } | undefined>
  aliases: Record<string, { parent: string } | undefined>
}
let set: IconSet | undefined

/** Returns a gift box if the icon is unknown. */
const symbol = (icon: string): string => {
  set ??= JSON.parse(readFileSync('node_modules/@iconify-json/fluent-emoji-flat/icons.json', 'utf8')) as IconSet
  const { body } = (set.icons[icon] ?? set.icons[set.aliases[icon]?.parent ?? 'wrapped-gift'])!
  return `<symbol id="${icon}" viewBox="0 0 32 32">${body}</symbol>`
}

export interface Motif {
  /** The icon's name in the icon set: lower-case letters, digits and hyphens. */
  icon: string
  /** `x` and `y` are the icon's centre. */
  x: number
  y: number
  size: number
  turn?: number
  opacity?: number
}

const use = ({ icon, x, y, size, turn = 0, opacity = 1 }: Motif) =>
  `<use href="#${icon}" x="${x - size / 2}" y="${y - size / 2}" width="${size}" height="${size}" opacity="${opacity}" transform="rotate(${turn} ${x} ${y})"/>`

export interface Drawing {
  width: number
  height: number
  /** The hue of the background, 0 to 360. Without it, the background is transparent. */
  hue?: number
  /** The lightness of the background at the top and at the bottom. */
  light?: [number, number]
  /** SVG that is drawn between the background and the icons. */
  ground?: string
  motifs?: Motif[]
  texts?: { text: string; x: number; y: number; size: number; color?: string; anchor?: 'start' | 'middle' }[]
}

const fonts = 'PingFang SC, Noto Sans SC, Noto Sans CJK SC, WenQuanYi Zen Hei, sans-serif'

export const draw = ({
  width,
  height,
  hue,
  light = [96, 84],
  ground = '',
  motifs = [],
  texts = [],
}: Drawing): string => {
  const symbols = [...new Set(motifs.map(({ icon }) => icon))].map(symbol).join('')
  const backdrop =
    hue === undefined
      ? ''
      : `<linearGradient id="backdrop" x2=".6" y2="1"><stop stop-color="hsl(${hue} 80% ${light[0]}%)"/><stop offset="1" stop-color="hsl(${hue + 25} 72% ${light[1]}%)"/></linearGradient><rect width="100%" height="100%" fill="url(#backdrop)"/>`
  const words = texts.map(
    ({ text, x, y, size, color = '#fff', anchor = 'start' }) =>
      html`<text x="${x}" y="${y}" font-size="${size}" font-weight="600" fill="${color}" text-anchor="${anchor}" font-family="${fonts}">${text}</text>`,
  )
  return String(
    html`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${raw(symbols + backdrop + ground + motifs.map(use).join(''))}${words}</svg>`,
  )
}
