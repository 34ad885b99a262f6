export { trackHomeBannerExposure, trackHomeElement, trackPopupEvent } from './elementEvents'
export { CUSTOM, TRACK_EVENT, tracker } from './tracker'
export { usageTracker } from './usageTracker'
