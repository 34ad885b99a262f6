import type { StyleValue } from 'vue'
import { keptSetting } from '@/common/settings/remoteSetting'
import { cssLength } from '@/components/length'

/** How the titles over the campaigns' pictures look where a campaign doesn't say so itself: on its page, and on its card. */
export interface HorseRacingStyleConfig {
  topStyle?: unknown
  coverStyle?: unknown
}

/** Never fails. */
export const loadHorseRacingStyle = (): Promise<HorseRacingStyleConfig> => keptSetting('app.global.style.horse.racing', {})

export interface TitleStyles {
  imageTitle?: StyleValue
  imageSubtitle?: StyleValue
}

/**
 * The styles of both titles, which operators write as JSON: the campaign's own, else the general ones. Lengths may be in rpx. What can't
 * be read styles nothing.
 */
export function titleStyles(own: unknown, general: unknown): TitleStyles {
  const written = own || general
  try {
    const styles = JSON.parse(cssLength(typeof written === 'string' ? written : JSON.stringify(written)))
    return styles instanceof Object ? styles : {}
  } catch {
    return {}
  }
}
