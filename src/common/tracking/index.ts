import type { Tracker } from './tracker'

export { CUSTOM, isTracking, TRACK_EVENT, type TrackEventName } from './events'

let running: Tracker | undefined

/** The launch brings the tracker, once the first page stands. It starts switched off, so that nothing is lost before. */
export function runTracker(tracker: Tracker): void {
  running = tracker
}

type Operation = { [Name in keyof Tracker]: Tracker[Name] extends (...given: never[]) => void ? Name : never }[keyof Tracker]

/** Whoever tells the tracker something never hears of its troubles. */
const tell =
  <Name extends Operation>(operation: Name) =>
  (...given: Parameters<Tracker[Name]>): void => {
    try {
      if (running) Reflect.apply(running[operation], running, given)
    } catch (error) {
      console.debug('Not tracked:', operation, (error as Error).message)
    }
  }

/**
 * Notes what users do in the app, for the operators: `tracker.trackCustom('消息播报-关闭')`. Page views are reported by themselves. What is
 * told before the launch, or while the operators have it switched off, is dropped. A page's query that holds copied or typed text goes
 * through `reportedQuery` first, where such a field is named.
 */
export const tracker = {
  init: tell('init'),
  onAppLaunch: tell('onAppLaunch'),
  onAppShow: tell('onAppShow'),
  onAppHide: tell('onAppHide'),
  onAppExit: tell('onAppExit'),
  _onPageShow: tell('_onPageShow'),
  markPageAlias: tell('markPageAlias'),
  trackTabClick: tell('trackTabClick'),
  trackHomeElement: tell('trackHomeElement'),
  trackHomeBannerExposure: tell('trackHomeBannerExposure'),
  trackPopupEvent: tell('trackPopupEvent'),
  trackFloatIcon: tell('trackFloatIcon'),
  trackCustom: tell('trackCustom'),
}
export const { trackHomeElement, trackHomeBannerExposure, trackPopupEvent } = tracker
