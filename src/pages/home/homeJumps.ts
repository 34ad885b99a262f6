import { jumpByType } from '@/common/jumps/jumpByType'
import type { BannerItem } from '@/common/service/banners'
import { useTapAction } from '@/common/taps/tapAction'
import {
  isTracking,
  TRACK_EVENT,
  type TrackEventName,
  trackHomeBannerExposure,
  trackHomeElement,
} from '@/common/tracking'

/** Handles taps on the pictures of one block: tracks each tap and opens the picture's target. */
export function useBlockJumps(module: string, event: TrackEventName = TRACK_EVENT.ACTIVITY_ENTRY_CLICK) {
  const jump = useTapAction(jumpByType)
  return {
    tap(item: BannerItem, extra?: { [field: string]: unknown }): void {
      trackHomeElement(event, module, item, extra)
      void jump.start(item)
    },
    /** The carousel calls this in an effect. As it reads `isTracking`, it runs again when tracking is switched on. */
    shown(item: BannerItem, index: number): void {
      if (isTracking.value) trackHomeBannerExposure(module, item, { index })
    },
  }
}
