import type { StyleValue } from 'vue'
import { cachedSetting } from '@/common/settings/remoteSetting'
import { cssLength } from '@/components/length'

/** Default styles of the titles over campaign pictures: `topStyle` on the campaign's page, `coverStyle` on its card. */
export interface HorseRacingStyleConfig {
  topStyle?: unknown
  coverStyle?: unknown
}

/** Never rejects. */
export const loadHorseRacingStyle = (): Promise<HorseRacingStyleConfig> =>
  cachedSetting('app.global.style.horse.racing', {})

export interface TitleStyles {
  imageTitle?: StyleValue
  imageSubtitle?: StyleValue
}

/**
 * Parses the styles of both titles, which operators write as JSON. The campaign's own styles take precedence over the
 * general ones. Lengths may be in rpx. Returns an empty object if the JSON is invalid.
 */
export function titleStyles(own: unknown, general: unknown): TitleStyles {
  const json = own || general
  try {
    const styles = JSON.parse(cssLength(typeof json === 'string' ? json : JSON.stringify(json)))
    return styles instanceof Object ? styles : {}
  } catch {
    return {}
  }
}
