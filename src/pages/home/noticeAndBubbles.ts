import { colorWithOpacity } from '@/base/colors'
import { isRecord } from '@/base/isRecord'
import { htmlToPlainText } from '@/base/text'
import { type JumpFunction, parseJumpFunction } from '@/common/jumps/jumpFunction'
import { isOn } from '@/common/settings/remoteSetting'

export interface NoticeBarConfig {
  isOn: boolean
  content: string
  color: string
  background: string
  speed: number
  jump?: JumpFunction
}

export function parseNoticeBarConfig(config: unknown): NoticeBarConfig {
  const fields = isRecord(config) ? config : {}
  /** Reads a field under either of its two names, because operators wrote some settings as "bottom_notify_…". */
  const read = (name: string): unknown => fields[`bottomNotify${name}`] ?? fields[`bottom_notify_${name.toLowerCase()}`]
  return {
    isOn: isOn(read('Status')),
    content: htmlToPlainText(read('Content')),
    color: String(read('Color') || '#fff'),
    background: colorWithOpacity(String(read('Bgcolor') || '#000'), Number(read('Filter')) || 7),
    speed: Number(fields.speed) || 30,
    jump: parseJumpFunction(fields.bottomNotifyJumpFunction ?? fields.bottom_notify_jump_function),
  }
}

interface BubbleStyle {
  fontColor: string
  borderColor: string
  shadowColor: string
  bgType: 'solid' | 'gradient'
  bgColor: string
  bgOpacity: number
  gradientStart: string
  gradientEnd: string
  gradientDirection: string
  gradientOpacity: number
  cssExtra: string
}
export interface BubbleNavItem {
  id: string
  weight: number
  iconUrl: string
  content: string
  jumpFunction?: JumpFunction
  style: BubbleStyle
}

const bubbleStyle: BubbleStyle = {
  fontColor: '#ff3b79',
  borderColor: '#ff3b79',
  shadowColor: 'rgb(255, 255, 255)',
  bgType: 'solid',
  bgColor: '#ffffff',
  bgOpacity: 100,
  gradientStart: '#ffffff',
  gradientEnd: '#f5f5f5',
  gradientDirection: 'to right',
  gradientOpacity: 100,
  cssExtra: '',
}
const percentOf = (value: unknown): number => {
  const percent = Number.parseInt(String(value), 10)
  return percent >= 0 && percent <= 100 ? percent : 100
}

export function normalizeBubbleStyle(style: unknown): BubbleStyle {
  if (!isRecord(style)) return bubbleStyle
  const texts = Object.fromEntries(
    Object.entries(bubbleStyle).map(([name, fallback]) => [name, String(style[name] ?? fallback)]),
  )
  return {
    ...(texts as unknown as BubbleStyle),
    borderColor: String(style.borderColor ?? ''),
    bgType: style.bgType === 'gradient' ? 'gradient' : 'solid',
    bgOpacity: percentOf(style.bgOpacity),
    gradientOpacity: percentOf(style.gradientOpacity),
  }
}

const parseCssExtra = (text: string): [name: string, value: string][] =>
  text
    .split(';')
    .map((piece): [string, string] => {
      const colon = piece.indexOf(':')
      return colon < 0 ? ['', ''] : [piece.slice(0, colon).trim(), piece.slice(colon + 1).trim()]
    })
    .filter(([name, value]) => name && value)

/** Also converts sizes that operators write in rpx. The border comes last, so that `cssExtra` can't change it. */
export function bubbleStyleToCss(style: BubbleStyle): Record<string, string> {
  const { gradientStart, gradientEnd, gradientDirection, gradientOpacity } = style
  const ends = [gradientStart, gradientEnd].map((color) => colorWithOpacity(color, gradientOpacity))
  const border = style.borderColor.trim()
  const css = {
    color: style.fontColor || '#222',
    'box-shadow': `0 2rpx 8rpx ${style.shadowColor}`,
    background:
      style.bgType === 'gradient'
        ? `linear-gradient(${[gradientDirection, ...ends].join(', ')})`
        : colorWithOpacity(style.bgColor, style.bgOpacity),
    ...Object.fromEntries(parseCssExtra(style.cssExtra)),
    'border-width': border ? '2rpx' : '0',
    'border-style': border ? 'solid' : 'none',
    'border-color': border || 'transparent',
  }
  return Object.fromEntries(
    Object.entries(css).map(([name, value]) => [name, value.replace(/(\d*\.?\d+)rpx/g, 'calc($1 * var(--rpx))')]),
  )
}

/** Sorts the bubbles by weight, the highest first. Without weights, the last one comes first. */
export function parseBubbleNavConfig(config: unknown): BubbleNavItem[] {
  if (!isRecord(config) || !isOn(config.status) || !Array.isArray(config.list)) return []
  return config.list
    .filter(isRecord)
    .map((entry, index) => ({
      id: String(entry.id || `bubble_${index}`),
      weight: Math.max(Number.parseInt(String(entry.weight), 10) || 0, 0) || index + 1,
      isShown: isOn(entry.status),
      iconUrl: String(entry.iconUrl || entry.icon || ''),
      content: htmlToPlainText(entry.content),
      jumpFunction: parseJumpFunction(entry.jumpFunction ?? entry.jump_function),
      style: normalizeBubbleStyle(entry.style),
    }))
    .filter(({ isShown, content }) => isShown && content)
    .sort((one, other) => other.weight - one.weight)
}
