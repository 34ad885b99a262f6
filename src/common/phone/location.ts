import { withoutNulls } from '@/common/service/cleanResponse'
import { get, RequestError } from '@/common/service/client'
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
  /** The gateway has guessed the location from the network connection. */
  isGuess: boolean
}

/**
 * Loads the address of a position. Without a position the gateway guesses it from the network connection, and the
 * coordinates are those of its guess.
 */
async function requestRegionInfo({ latitude, longitude }: Partial<Position> = {}): Promise<FoundLocation> {
  const coordinates = { latitude: latitude ?? '', longitude: longitude ?? '' }
  const reply = await get<RegionInfo>('/api/lzv/common/region/info', coordinates, { isQuiet: true }).catch(
    () => undefined,
  )
  const address = reply?.body
  if (!address) throw new RequestError({ code: -1, msg: '定位失败' })
  return {
    latitude: latitude || address.latitude || '39.9042',
    longitude: longitude || address.longitude || '116.4074',
    address,
    isGuess: !latitude || !longitude,
  }
}

/**
 * Resolves with the user's location. If the phone doesn't provide it, the gateway guesses it. Rejects if the gateway
 * fails, after showing a toast unless the user has left the page.
 */
export async function getCurrentLocation(): Promise<FoundLocation> {
  const pageKey = nav.topKey()
  const position = await getPosition().catch((error) => {
    console.debug('[location] 未获取到手机位置:', error)
    return undefined
  })
  try {
    return await requestRegionInfo(position)
  } catch (error) {
    if (nav.isOpen(pageKey)) toast((error as RequestError).message)
    throw error
  }
}

/**
 * Finds the user's location and saves it for all life pages. If this rejects, like `getCurrentLocation`, the saved
 * location stays as it is. A location that the user has chosen manually also stays if they choose it during the
 * request, or if the phone doesn't provide its position.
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

/**
 * Same as `locateAndStore`, for when the user asks to be located. A toast tells them if the location that
 * they chose manually stays.
 */
export async function locateAgain(): Promise<RegionInfo> {
  const before = useLifeStore().locationInfo
  const place = await locateAndStore()
  if (place === before) toast('未获取到手机位置，已保留您选择的位置')
  return place
}

export const openLocationSettings = (): Promise<void> => openAppSettings().catch(() => showManualPermissionGuide())
