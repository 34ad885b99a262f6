import { locateAndStore } from '@/common/phone/location'
import { PERMISSION_TYPES } from '@/common/phone/permission'
import type { usePermission } from '@/common/phone/usePermission'
import { useLifeStore } from '@/store/modules/life'

/**
 * When a life page opens: finds where the user is by now. Only who has no place yet is asked for the permission, by the page's own
 * `usePermission()`. Never fails; without an answer the known place stays.
 */
export async function locate({
  checkPermissionStatus,
  requestLocation,
}: Pick<ReturnType<typeof usePermission>, 'checkPermissionStatus' | 'requestLocation'>): Promise<void> {
  const { latitude, longitude } = useLifeStore().locationInfo ?? {}
  const isKnown = latitude && longitude
  const isAllowed = isKnown ? (await checkPermissionStatus(PERMISSION_TYPES.LOCATION)) === 'granted' : await requestLocation()
  if (isAllowed) await locateAndStore().catch((error) => console.debug('[life] 获取定位失败:', error))
}
