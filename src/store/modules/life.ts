import { defineStore } from 'pinia'
import { bus } from '@/base/bus'
import { isRecord } from '@/base/isRecord'
import { toDecimal } from '@/base/numbers'
import { storage } from '@/platform/storage'

export interface LocationInfo {
  /** Both coordinates have six decimals, or are empty if the phone didn't find the location. */
  longitude: string
  latitude: string
  city?: string
  province?: string
  administrativeCode?: string
  district?: string
  poiName?: string
  address?: string
  /** The user has chosen the location by hand. */
  manual?: boolean
}

export type NewLocation = Partial<Omit<LocationInfo, 'longitude' | 'latitude'>> & {
  longitude?: string | number | null
  latitude?: string | number | null
}

/** Returns an empty text for a missing coordinate and for 0: both mean that the phone didn't find the location. */
function coordinateText(coordinate: unknown): string {
  const number = toDecimal(coordinate)
  return number && !number.eq(0) ? number.toFixed(6) : ''
}

const merge = (known: LocationInfo | null, location: NewLocation): LocationInfo => ({
  ...known,
  ...location,
  longitude: coordinateText(location.longitude),
  latitude: coordinateText(location.latitude),
})

function storedLocation(): LocationInfo | null {
  const stored: unknown = storage.get('locationInfo')
  return isRecord(stored) ? merge(null, stored) : null
}

export const useLifeStore = defineStore('life', {
  state: () => ({
    /** Each change sets a new object. Pages watch it to reload. */
    locationInfo: storedLocation(),
    /** A dine-and-dash sign-up has changed. The list then reloads and sets this to false. */
    bwcListDirty: false,
    /** The user has refused to share their location. No page asks for it by itself until the next start. */
    hasRefusedLocation: false,
  }),
  actions: {
    /**
     * Fields that aren't given keep their values, except for the coordinates: old ones could belong to another place.
     */
    setLocation(location: NewLocation) {
      this.locationInfo = merge(this.locationInfo, location)
      storage.set('locationInfo', this.locationInfo)
    },
    /** Call this after each sign-up or cancellation. Everything that shows the user's sign-ups then reloads. */
    markBwcListDirty() {
      this.bwcListDirty = true
      bus.emit('dine-and-dash:changed')
    },
  },
})
