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

/** The reports about what users do in the app, as the gateway received them. */
export const trackReports = () => remember('trackReports', (): { report: TrackReport; headers: Headers }[] => [])

/** The reports about how long users use the app. */
export const usageReports = () =>
  remember('usageReports', (): { eventType: string; sessionId: string; eventId: string; ts: number }[] => [])
