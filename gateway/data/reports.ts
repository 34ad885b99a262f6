import type { TrackedEvent } from '@/common/tracking/trackConfig'
import { remember } from '../state'

export interface TrackReport {
  platform: number
  appVersion: string
  manufacturer: string
  model: string
  net: string
  events: TrackedEvent[]
}

/** What the app has told of its users' doings, as it came in. */
export const trackReports = () => remember('trackReports', (): { report: TrackReport; headers: Headers }[] => [])

/** And of the time for which they use it. */
export const usageReports = () =>
  remember('usageReports', (): { eventType: string; sessionId: string; eventId: string; ts: number }[] => [])
