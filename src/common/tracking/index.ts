export { trackHomeElement, trackPopupEvent } from './elementEvents'
export { CUSTOM, tracker } from './tracker'
export { usageTracker } from './usageTracker'
