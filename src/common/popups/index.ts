export { openPlatformAuth } from './openPlatformAuth'
export { isPopupActiveNow, popupLock } from './popupLock'
export { clearPopupQueue, initPopups, popupConfigPrefetch, resetPopupState } from './popupQueue'
