import { lazily } from '../lazily'
import { inShell } from '../shell'

/** In degrees of WGS-84. */
export interface Position {
  latitude: number
  longitude: number
}

export interface LocationContract {
  /** Fails when the user refuses, the phone doesn't know, or 10 seconds have passed. */
  getPosition(): Promise<Position>
}

export const { getPosition } = lazily<LocationContract>(() => (inShell() ? import('./native') : import('./web')))
