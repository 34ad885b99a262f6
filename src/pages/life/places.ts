import { onScopeDispose, reactive, ref, shallowRef } from 'vue'
import { trackLatestRequest } from '@/common/requests/trackLatestRequest'
import { get } from '@/common/service/client'
import type { LocationInfo, NewLocation } from '@/store/modules/life'
import { type CityEntry, findCity } from './cities'

/** A place such as a building, a street or a bus stop. */
export interface RegionPoi {
  hotPointId?: string
  name?: string
  province?: string
  city?: string
  district?: string
  address?: string
  longitude?: string | number
  latitude?: string | number
  /** 102: a bus stop. */
  poiType?: number | string
}

const searchRegionPoi = (query: { keyword: string; city: string; count: number }) =>
  get<RegionPoi[] | null>('/api/lzv/common/region/search', query)

/** Finds places in a city while the user types. */
export function usePlaceSearch(city: () => string) {
  const places = shallowRef<RegionPoi[]>([])
  const isSearching = ref(false)
  const hasAnswered = ref(false)
  const requests = trackLatestRequest()
  let timer: ReturnType<typeof setTimeout> | undefined

  async function search(text: string): Promise<void> {
    clearTimeout(timer)
    const isLatest = requests.start()
    const keyword = text.trim()
    isSearching.value = Boolean(keyword && city())
    if (!isSearching.value) {
      places.value = []
      hasAnswered.value = false
      return
    }
    const reply = await searchRegionPoi({ keyword, city: city(), count: 20 }).catch((error) => {
      console.debug('[select-address] 搜索详细地址失败:', error)
      return undefined
    })
    if (!isLatest()) return
    places.value = Array.isArray(reply?.data) ? reply.data : []
    hasAnswered.value = true
    isSearching.value = false
  }
  /** Searches when the user pauses typing. The previous results stay until then. */
  function searchSoon(text: string): void {
    clearTimeout(timer)
    if (!text.trim()) void search('')
    else if (city()) timer = setTimeout(() => search(text), 400)
  }
  onScopeDispose(() => clearTimeout(timer))
  return reactive({ places, isSearching, hasAnswered, search, searchSoon })
}

export const addressLine = ({ province, city, district, address }: RegionPoi): string =>
  [province, city, district, address].filter(Boolean).join(' ') || '暂无详细地址'

export const isCurrentPlace = ({ name, longitude, latitude }: RegionPoi, stored: LocationInfo | null): boolean =>
  stored !== null &&
  stored.poiName === name &&
  stored.longitude === String(longitude) &&
  stored.latitude === String(latitude)

/** The text below the name of the user's place. */
export function placeDetails(stored: LocationInfo | null): string {
  const { city, poiName, address } = stored ?? {}
  const details: string[] = []
  if (city && city !== (poiName || address)) details.push(city)
  if (address && address !== poiName) details.push(address)
  return details.join(' · ') || '当前定位位置'
}

/** Converts a place that was found in the city `chosen` into the record that is stored. */
export function placeToStore(
  place: RegionPoi,
  chosen: Partial<LocationInfo>,
  cities: readonly CityEntry[],
): NewLocation {
  const city = place.city || chosen.city || ''
  return {
    province: place.province || chosen.province || '',
    city,
    administrativeCode: findCity(cities, city)?.administrativeCode ?? '',
    district: place.district ?? '',
    poiName: place.name ?? '',
    address: place.address ?? '',
    longitude: place.longitude,
    latitude: place.latitude,
    manual: true,
  }
}
