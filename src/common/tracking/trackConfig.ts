import { TRACK_EVENT, type TrackEventName } from './events'

/** Times in ms. */
export const TRACK_CONFIG = {
  URL: '/api/track/report',
  /** Events in one report. */
  MAX_BATCH: 100,
  /** So many waiting events are sent at once. */
  FLUSH_THRESHOLD: 20,
  FLUSH_INTERVAL: 30_000,
  /** Reports in a row when the app is left. */
  FLUSH_ALL_MAX_BATCHES: 5,
  /** More events aren't held; the oldest go first. */
  QUEUE_LIMIT: 500,
  /** After so long in the background a new session begins. */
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

/** In characters. */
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

/** What operators can switch off. */
export const DEFAULT_TRACK_MODULES = { launch: true, tab: true, pageView: true, homeClick: true, popup: true, floatIcon: true }
export type TrackModule = keyof typeof DEFAULT_TRACK_MODULES

type Needed = 'page' | 'elementKey' | 'durationMs'

/** An event without what it needs is dropped. */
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

/** One event as it waits and as it goes out. */
export interface TrackedEvent {
  name: TrackEventName
  /** When it happened, in ms since 1970. */
  ts: number
  sessionId: string
  /** A page by its display name, or else its route. */
  page?: string
  referrer?: string
  /** What was tapped or shown. */
  elementKey?: string
  durationMs?: number
  /** JSON, which may be cut. */
  props?: string
}

/** A number that operators have set, within its bounds; nothing when it is none. */
export function numberWithin(value: unknown, least: number, most: number): number | undefined {
  const number = value === null || typeof value === 'number' || typeof value === 'string' ? Number(value) : Number.NaN
  return Number.isFinite(number) ? Math.min(most, Math.max(least, Math.round(number))) : undefined
}
