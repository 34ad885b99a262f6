import { lazily } from '../lazily'
import { inShell } from '../shell'

/** In degrees, as GPS (WGS 84) gives them. */
export interface Position {
  latitude: number
  longitude: number
}

export interface LocationContract {
  /** Rejects if the user refuses, if the phone doesn't find its position, or after 10 seconds. */
  getPosition(): Promise<Position>
}

export const { getPosition } = lazily<LocationContract>(() => (inShell() ? import('./native') : import('./web')))
