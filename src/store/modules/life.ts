import { defineStore } from 'pinia'
import { bus } from '@/base/bus'
import { toDecimal } from '@/base/numbers'
import { storage } from '@/platform/storage'

export interface LocationInfo {
  /** Six decimals, or empty. */
  longitude: string
  latitude: string
  city?: string
  province?: string
  administrativeCode?: string
  district?: string
  poiName?: string
  address?: string
  /** The user picked the place by hand. */
  manual?: boolean
}

export type NewLocation = Partial<Omit<LocationInfo, 'longitude' | 'latitude'>> & {
  longitude?: string | number | null
  latitude?: string | number | null
}

/** An absent coordinate and 0 mean that the phone didn't find the place. */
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
  return typeof stored === 'object' && stored && !Array.isArray(stored) ? merge(null, stored) : null
}

export const useLifeStore = defineStore('life', {
  state: () => ({
    /** A new record at each change: pages watch it to reload. */
    locationInfo: storedLocation(),
    /** A dine-and-dash sign-up has changed: the list reloads and clears this. */
    bwcListDirty: false,
    /** The user doesn't want to tell his place: until the next start no page asks for it by itself. */
    hasRefusedLocation: false,
  }),
  actions: {
    /** Fields that aren't given keep their values, but the coordinates are always the given ones. */
    setLocation(location: NewLocation) {
      this.locationInfo = merge(this.locationInfo, location)
      storage.set('locationInfo', this.locationInfo)
    },
    markBwcListDirty() {
      this.bwcListDirty = true
      bus.emit('dine-and-dash:changed')
    },
  },
})
