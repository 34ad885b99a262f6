import { get } from '@/common/service/client'
import { withoutNulls } from '@/common/service/nullRows'
import { openAppSettings } from '@/platform/apps'
import { getPosition, type Position } from '@/platform/location'
import { nav, toast } from '@/router'
import { type LocationInfo, useLifeStore } from '@/store/modules/life'
import { showManualPermissionGuide } from './permission'

export type RegionInfo = Partial<LocationInfo>

export interface FoundLocation {
  latitude: number | string
  longitude: number | string
  address: RegionInfo
  /** The gateway has guessed it by the connection. */
  isGuess: boolean
}

/** The place at a position. Without one the gateway goes by the connection, and the coordinates are those of its guess. */
async function requestRegionInfo({ latitude, longitude }: Partial<Position> = {}): Promise<FoundLocation> {
  const coordinates = { latitude: latitude ?? '', longitude: longitude ?? '' }
  const reply = await get<RegionInfo>('/api/lzv/common/region/info', coordinates, { isQuiet: true }).catch(() => undefined)
  const address = reply?.body
  if (!address) throw { code: -1, message: '定位失败' }
  return {
    latitude: latitude || address.latitude || '39.9042',
    longitude: longitude || address.longitude || '116.4074',
    address,
    isGuess: !latitude || !longitude,
  }
}

/** Where the user is. A phone that doesn't tell is no failure; any other one has been shown when this rejects, unless he has left the page. */
export async function getCurrentLocation(): Promise<FoundLocation> {
  const asker = nav.topKey()
  const position = await getPosition().catch((error) => {
    console.debug('[location] 未获取到手机位置:', error)
    return undefined
  })
  try {
    return await requestRegionInfo(position)
  } catch (error) {
    if (nav.isOpen(asker)) toast((error as { message: string }).message)
    throw error
  }
}

/**
 * Finds where the user is, and keeps it for all life pages. Rejects as `getCurrentLocation` does, and leaves the place that was known.
 * So does a place that the user has chosen by hand, when he does so meanwhile or the phone doesn't tell its own.
 */
export async function locateAndStore(): Promise<RegionInfo> {
  const life = useLifeStore()
  const before = life.locationInfo
  const { latitude, longitude, isGuess, ...found } = await getCurrentLocation()
  const address = withoutNulls(found.address)
  if (life.locationInfo?.manual && (isGuess || life.locationInfo !== before)) return life.locationInfo
  life.setLocation({ poiName: '', address: '', ...address, latitude, longitude, manual: false })
  return address
}

/** The same at the user's own wish: he hears why his chosen place stays. */
export async function locateAgain(): Promise<RegionInfo> {
  const before = useLifeStore().locationInfo
  const place = await locateAndStore()
  if (place === before) toast('未获取到手机位置，已保留您选择的位置')
  return place
}

export const openLocationSettings = (): Promise<void> => openAppSettings().catch(() => showManualPermissionGuide())
