/** What is stored under these keys outlives the clearing of the app's cache. */
export const keptStorageKeys: readonly string[] = [
  'userData',
  'systemData',
  '__device_unique_id__',
  '__track_device_id__',
  'isFirst',
  'isFirstAlbc',
  'appVersionTb',
  'harmony_privacy_consent_version',
  '__ios_pasteboard_change_count__',
  'individualPopupIsShow',
  'popup_dismissed',
]
