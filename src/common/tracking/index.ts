import type { Tracker } from './tracker'

export { CUSTOM, isTracking, TRACK_EVENT, type TrackEventName } from './events'

let running: Tracker | undefined

/**
 * Sets the tracker, which loads only after the first page is shown. No events are lost before that: it would drop them
 * anyway until the operators' settings have loaded.
 */
export function runTracker(tracker: Tracker): void {
  running = tracker
}

/** The names of the tracker's methods. */
type Operation = {
  [Name in keyof Tracker]: Tracker[Name] extends (...args: never[]) => void ? Name : never
}[keyof Tracker]

/** Calls the tracker without letting its errors reach the caller. */
const forward =
  <Name extends Operation>(operation: Name) =>
  (...args: Parameters<Tracker[Name]>): void => {
    try {
      if (running) Reflect.apply(running[operation], running, args)
    } catch (error) {
      console.debug('Not tracked:', operation, (error as Error).message)
    }
  }

/**
 * Reports what users do in the app, for the operators: `tracker.trackCustom('消息播报-关闭')`. Page views are
 * reported automatically. Events before the launch, or while the operators have tracking switched off, are dropped.
 * If a page's query contains text that the user has copied or typed, add that field to `reportedQuery.ts`, which
 * keeps it out of the reports.
 */
export const tracker = {
  init: forward('init'),
  onAppLaunch: forward('onAppLaunch'),
  onAppShow: forward('onAppShow'),
  onAppHide: forward('onAppHide'),
  onAppExit: forward('onAppExit'),
  _onPageShow: forward('_onPageShow'),
  markPageAlias: forward('markPageAlias'),
  trackTabClick: forward('trackTabClick'),
  trackHomeElement: forward('trackHomeElement'),
  trackHomeBannerExposure: forward('trackHomeBannerExposure'),
  trackPopupEvent: forward('trackPopupEvent'),
  trackFloatIcon: forward('trackFloatIcon'),
  trackCustom: forward('trackCustom'),
}
export const { trackHomeElement, trackHomeBannerExposure, trackPopupEvent } = tracker
