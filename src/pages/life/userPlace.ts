import { type LocationInfo, useLifeStore } from '@/store/modules/life'

/** Whether the app knows where the user is. */
export const isPlaceKnown = (): boolean => Boolean(useLifeStore().locationInfo?.latitude)

/** The most precise name that is known for the user's place. */
export const placeText = (place: LocationInfo | null): string =>
  place?.poiName || place?.address || place?.city || '手动选择'

/** In degrees. This is about 200 metres. */
const near = 0.002

function isNear(one: string | undefined, other: string | undefined): boolean {
  if (!one || !other) return one === other
  return Math.abs(Number(one) - Number(other)) < near
}

/**
 * Ignores a small distance: a phone's position varies by some steps each time, and the deals around it are the same.
 */
export const isSamePlace = (one: LocationInfo | null, other: LocationInfo | null): boolean =>
  isNear(one?.latitude, other?.latitude) && isNear(one?.longitude, other?.longitude)
