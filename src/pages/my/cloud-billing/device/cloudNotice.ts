import { colorWithOpacity } from '@/base/colors'
import { isRecord } from '@/base/isRecord'
import { type JumpFunction, parseJumpFunction } from '@/common/jumps/jumpFunction'
import { isOn } from '@/common/settings/remoteSetting'

export interface CloudNotice {
  content: string
  color: string
  background: string
  speed: number
  jump?: JumpFunction
}

/**
 * Reads the operators' setting for the scrolling notice of cloud billing. Returns undefined if it is
 * disabled or has no text.
 */
export function cloudNotice(config: unknown): CloudNotice | undefined {
  if (!isRecord(config)) return undefined
  const { enabled, status, content, fontColor, bgColor, opacity, speed, jumpFunction } = config
  if (!isOn(enabled ?? status) || !content) return undefined
  return {
    content: String(content),
    color: String(fontColor || '#fff'),
    background: colorWithOpacity(String(bgColor || '#000'), Number(opacity) || 7),
    speed: Number(speed) || 30,
    jump: parseJumpFunction(jumpFunction),
  }
}
