export { isPopupActiveNow, popupLock } from './popupLock'
export {
  clearPopupQueue,
  continuePopupQueue,
  initPopups,
  resetPopupState,
  schedulePopupQueue,
} from './popupQueue'
export { dismissPopupForever } from './popupRules'
