import { TRACK_EVENT, type TrackEventName } from './events'

/** Times in ms. */
export const TRACK_CONFIG = {
  URL: '/api/track/report',
  /** The maximum number of events in one report. */
  MAX_BATCH: 100,
  /** As soon as this number of events is waiting, they are sent. */
  FLUSH_THRESHOLD: 20,
  FLUSH_INTERVAL: 30_000,
  /** The maximum number of reports in a row when the user leaves the app. */
  FLUSH_ALL_MAX_BATCHES: 5,
  /** The maximum number of events in the queue. The oldest ones are dropped first. */
  QUEUE_LIMIT: 500,
  /** A new session starts after this time in the background. */
  SESSION_TIMEOUT: 1_800_000,
  REQUEST_TIMEOUT: 10_000,
  PERSIST_KEY: '__track_pending_events__',
  PERSIST_DEBOUNCE: 2000,
  THRESHOLD_MIN: 1,
  THRESHOLD_MAX: 500,
  INTERVAL_MIN: 10_000,
  INTERVAL_MAX: 600_000,
  PAGES_MAX: 50,
} as const

/** The maximum lengths, in characters. */
export const TRACK_FIELD_LIMIT = {
  page: 64,
  referrer: 64,
  elementKey: 128,
  props: 1024,
  appVersion: 32,
  manufacturer: 32,
  model: 64,
  net: 16,
  storeChannel: 32,
} as const

export const truncateText = (value: unknown, length: number): string => String(value ?? '').slice(0, length)

/** The groups of events that operators can switch off. */
export const DEFAULT_TRACK_MODULES = {
  launch: true,
  tab: true,
  pageView: true,
  homeClick: true,
  popup: true,
  floatIcon: true,
}
export type TrackModule = keyof typeof DEFAULT_TRACK_MODULES

type Needed = 'page' | 'elementKey' | 'durationMs'

/** An event that lacks one of the fields in `needs` is dropped. */
export const TRACK_EVENT_RULES: Readonly<Record<TrackEventName, { needs: readonly Needed[]; module: TrackModule }>> = {
  [TRACK_EVENT.APP_LAUNCH]: { needs: [], module: 'launch' },
  [TRACK_EVENT.SESSION_END]: { needs: ['durationMs'], module: 'launch' },
  [TRACK_EVENT.PAGE_VIEW]: { needs: ['page'], module: 'pageView' },
  [TRACK_EVENT.PAGE_DURATION]: { needs: ['page', 'durationMs'], module: 'pageView' },
  [TRACK_EVENT.CHANNEL_ICON_CLICK]: { needs: ['elementKey'], module: 'homeClick' },
  [TRACK_EVENT.ACTIVITY_ENTRY_CLICK]: { needs: ['elementKey'], module: 'homeClick' },
  [TRACK_EVENT.BANNER_EXPOSURE]: { needs: ['elementKey'], module: 'homeClick' },
  [TRACK_EVENT.BANNER_CLICK]: { needs: ['elementKey'], module: 'homeClick' },
  [TRACK_EVENT.TAB_CLICK]: { needs: ['elementKey'], module: 'tab' },
  [TRACK_EVENT.CUSTOM]: { needs: ['elementKey'], module: 'homeClick' },
}

/** An event in the form in which it is stored and sent. */
export interface TrackedEvent {
  name: TrackEventName
  /** When it happened, in ms since 1970. */
  ts: number
  sessionId: string
  /** The page's display name, or its route if it has none. */
  page?: string
  referrer?: string
  /** What was tapped or shown. */
  elementKey?: string
  durationMs?: number
  /** JSON, which may be cut off at the maximum length. */
  props?: string
}

/** Returns a number from the operators' settings, limited to the given range. Undefined if the value isn't a number. */
export function numberWithin(value: unknown, min: number, max: number): number | undefined {
  const number = value === null || typeof value === 'number' || typeof value === 'string' ? Number(value) : Number.NaN
  return Number.isFinite(number) ? Math.min(max, Math.max(min, Math.round(number))) : undefined
}
