import { watch } from 'vue'
import { locateAndStore } from '@/common/phone/location'
import { PERMISSION_TYPES } from '@/common/phone/permission'
import { usePermission } from '@/common/phone/usePermission'
import { useAppStore } from '@/store/modules/app'
import { useLifeStore } from '@/store/modules/life'
import { isPlaceKnown } from './userPlace'

/**
 * Finds the user's current place when a life page opens. Only if no place is known yet, it asks for the permission
 * through the page's own `usePermission()`, and not again until the app restarts if the user refuses. Never rejects. If
 * locating fails, the known place stays.
 */
export async function locate({
  checkPermissionStatus,
  requestLocation,
}: Pick<ReturnType<typeof usePermission>, 'checkPermissionStatus' | 'requestLocation'>): Promise<void> {
  const life = useLifeStore()
  const { latitude, longitude } = life.locationInfo ?? {}
  const mayAsk = !(latitude && longitude) && !life.hasRefusedLocation
  const isAllowed = mayAsk
    ? await requestLocation()
    : (await checkPermissionStatus(PERMISSION_TYPES.LOCATION)) === 'granted'
  if (mayAsk) life.hasRefusedLocation = !isAllowed
  if (isAllowed) await locateAndStore().catch((error) => console.debug('[life] 获取定位失败:', error))
}

/**
 * For pages that need the user's place: `const findPlace = useFindPlace()`. Call `findPlace()` when the page opens or
 * reloads. It does nothing if the place is already known. When the network comes back, it runs by itself.
 */
export function useFindPlace(): () => void {
  const permission = usePermission()
  const findPlace = () => {
    if (!isPlaceKnown()) void locate(permission)
  }
  watch(
    () => useAppStore().networkChange,
    (isBack) => {
      if (isBack) findPlace()
    },
  )
  return findPlace
}
