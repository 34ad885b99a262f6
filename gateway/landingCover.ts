import type { MidPageModule } from '@/common/service/midPage'
import { type Drawing, draw } from './data/drawing'

const width = 750
const height = 1334

/** Returns the icon in one of the sample's pictures, by the picture's address. */
const motifOf = (address = '') => /\/(?:picture|banner)\/(.+?)(?:-\d+)*\.svg/.exec(address)?.[1] ?? 'wrapped-gift'
const box = (x: number, y: number, wide: number, high: number, colour: string, radius = 0) =>
  `<rect x="${x}" y="${y}" width="${wide}" height="${high}" rx="${radius}" fill="${colour}"/>`

/** Draws the cover of a landing page: its first modules, in a simplified form. */
export function landingCover(modules: readonly MidPageModule[]): string {
  const motifs: NonNullable<Drawing['motifs']> = []
  const texts: NonNullable<Drawing['texts']> = []
  let ground = box(0, 0, width, height, '#f5f5f5')
  let y = 0
  const write = (
    text: string,
    x: number,
    top: number,
    size: number,
    color: string,
    anchor: 'start' | 'middle' = 'start',
  ) => texts.push({ text, x, y: top, size, color, anchor })
  const draws: Record<string, (data: MidPageModule['data']) => number> = {
    goods_title({ template_title = '' }) {
      ground += box(0, y, width, 96, '#ff4f5e')
      write(template_title.slice(0, 18), 28, y + 60, 34, '#ffffff')
      return 96
    },
    goods_image({ template_image_list }) {
      ground += `${box(0, y, width, 670, '#e6ecfb')}<circle cx="375" cy="${y + 335}" r="270" fill="#ffffff" opacity=".6"/>`
      motifs.push({ icon: motifOf(template_image_list?.[0]), x: 375, y: y + 335, size: 360 })
      return 670
    },
    goods_text({ template_label = '' }) {
      const lines = template_label.split('\n')
      ground += box(24, y + 20, width - 48, 56 + lines.length * 48, '#ffffff', 20)
      for (const [place, line] of lines.entries())
        write(line.slice(0, 22), 375, y + 84 + place * 48, 29, '#222222', 'middle')
      return 96 + lines.length * 48
    },
    goods_button({ template_button_name = '一键复制' }) {
      ground += box(60, y + 20, width - 120, 92, '#ff5a6a', 46)
      write(template_button_name, 375, y + 78, 32, '#ffffff', 'middle')
      return 132
    },
    goods_leading({ template_leading = [] }) {
      ground += box(24, y + 20, width - 48, 72, '#fff0e6', 36)
      for (const [place, step] of template_leading.entries())
        write(step, 140 + place * 235, y + 65, 24, '#d4480d', 'middle')
      return 112
    },
    goods_divider({ template_divider = '' }) {
      write(template_divider, 375, y + 52, 26, '#999999', 'middle')
      return 84
    },
    venue({ coverImage, name = '' }) {
      ground += box(0, y, width, 417, '#ff7a59')
      write(name, 48, y + 220, 60, '#ffffff')
      motifs.push({ icon: motifOf(coverImage), x: 580, y: y + 208, size: 230 })
      return 417
    },
    chat_text({ template_label = '' }) {
      const lines = template_label.split('\n').map((line) => line.slice(0, 16))
      const wide = Math.max(...lines.map((line) => line.length)) * 30 + 48
      ground += box(124, y + 16, Math.min(wide, 560), 36 + lines.length * 46, '#ffffff', 22)
      for (const [place, line] of lines.entries()) write(line, 148, y + 66 + place * 46, 30, '#222222')
      return 68 + lines.length * 46
    },
    chat_image({ template_image_list }) {
      ground += box(124, y + 16, 400, 400, '#dfe5fa', 16)
      motifs.push({ icon: motifOf(template_image_list?.[0]), x: 324, y: y + 216, size: 250 })
      return 432
    },
    chat_video({ template_video_poster }) {
      ground += box(124, y + 16, 400, 225, '#333344', 16)
      motifs.push({ icon: motifOf(template_video_poster), x: 324, y: y + 128, size: 150 })
      return 257
    },
  }
  for (const { source, id, data } of modules) {
    if (y > height) break
    if (id.startsWith('chat_')) motifs.push({ icon: 'dog-face', x: 64, y: y + 56, size: 72 })
    y += draws[source === 'venue' ? source : id]?.(data) ?? 0
  }
  return draw({ width, height, ground, motifs, texts })
}
