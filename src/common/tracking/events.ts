import { ref } from 'vue'

/** Whether the operators have switched tracking on. False until their settings have loaded. */
export const isTracking = ref(false)

/** The events that are reported, with the gateway's names for them. */
export const TRACK_EVENT = {
  APP_LAUNCH: 'app_launch',
  SESSION_END: 'session_end',
  PAGE_VIEW: 'page_view',
  PAGE_DURATION: 'page_duration',
  CHANNEL_ICON_CLICK: 'channel_icon_click',
  ACTIVITY_ENTRY_CLICK: 'activity_entry_click',
  BANNER_EXPOSURE: 'banner_exposure',
  BANNER_CLICK: 'banner_click',
  TAB_CLICK: 'tab_click',
  /** For everything that has no event of its own. */
  CUSTOM: 'custom_event',
} as const
export type TrackEventName = (typeof TRACK_EVENT)[keyof typeof TRACK_EVENT]
export const { CUSTOM } = TRACK_EVENT
