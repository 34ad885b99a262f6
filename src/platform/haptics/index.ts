import { lazily } from '../lazily'
import { inShell } from '../shell'
import { isAndroid } from '../system'

export interface HapticsContract {
  vibrate(): Promise<void>
}

const { vibrate } = lazily<HapticsContract>(() => (inShell() ? import('./native') : import('./web')))

/** Vibrates briefly on Android, to confirm what the user has done. Other systems don't vibrate. Never throws. */
export function vibrateShort(): void {
  if (isAndroid()) void vibrate().catch(() => {})
}
