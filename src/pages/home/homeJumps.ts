import { jumpByType } from '@/common/jumps/jumpByType'
import type { BannerItem } from '@/common/service/banners'
import { useTapAction } from '@/common/taps/tapAction'
import { isTracking, TRACK_EVENT, type TrackEventName, trackHomeBannerExposure, trackHomeElement } from '@/common/tracking'

/** Taps on the pictures of one block: noted, then followed to where they lead. */
export function useBlockJumps(module: string, event: TrackEventName = TRACK_EVENT.ACTIVITY_ENTRY_CLICK) {
  const jump = useTapAction(jumpByType)
  return {
    tap(item: BannerItem, extra?: { [field: string]: unknown }): void {
      trackHomeElement(event, module, item, extra)
      void jump.start(item)
    },
    /** Called by the carousel's effect, and so again once reports are wanted. */
    shown(item: BannerItem, index: number): void {
      if (isTracking.value) trackHomeBannerExposure(module, item, { index })
    },
  }
}
