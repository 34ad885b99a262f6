import { get } from '@/common/service/client'
import { openAppSettings } from '@/platform/apps'
import { getPosition, type Position } from '@/platform/location'
import { ask, toast } from '@/router'
import type { LocationInfo } from '@/store/modules/life'
import { showManualPermissionGuide } from './permission'

export type RegionInfo = Partial<LocationInfo>

type Coordinates = Position | { latitude: ''; longitude: '' }

/** The region of a position. Without coordinates the gateway goes by the connection. */
export async function requestRegionInfo({ latitude, longitude }: Coordinates): Promise<RegionInfo> {
  const reply = await get('/api/lzv/common/region/info', { latitude, longitude }).catch(() => undefined)
  if (!reply?.body) throw { code: -1, message: '定位失败' }
  return reply.body
}

/** Systems tell a refusal only in words. */
const isPermissionError = (error: unknown): boolean => /permission|denied/i.test(String((error as Error | undefined)?.message))

/** Where the phone is. A failure has been shown when this rejects. */
export async function getCurrentLocation(): Promise<Coordinates & { address: RegionInfo }> {
  let refusal: unknown
  const coordinates = await getPosition().catch((error): Coordinates => {
    refusal = error
    return { latitude: '', longitude: '' }
  })
  try {
    return { ...coordinates, address: await requestRegionInfo(coordinates) }
  } catch (error) {
    if (isPermissionError(refusal)) void offerSettings()
    else toast((error as { message?: string }).message || '获取位置失败')
    throw error
  }
}

export const openLocationSettings = (): Promise<void> => openAppSettings().catch(() => showManualPermissionGuide())

async function offerSettings(): Promise<void> {
  if (await ask({ content: '获取位置信息需要定位权限，请在设置中开启', confirmText: '去设置' })) await openLocationSettings()
}
