import { lazily } from '../lazily'
import { inShell } from '../shell'
import { isAndroid } from '../system'

export interface HapticsContract {
  vibrate(): Promise<void>
}

const { vibrate } = lazily<HapticsContract>(() => (inShell() ? import('./native') : import('./web')))

/** Android's short vibration, which tells that something was saved or taken up; other systems go without. Never fails. */
export function vibrateShort(): void {
  if (isAndroid()) void vibrate().catch(() => {})
}
