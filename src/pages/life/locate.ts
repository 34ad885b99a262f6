import { watch } from 'vue'
import { locateAndStore } from '@/common/phone/location'
import { PERMISSION_TYPES } from '@/common/phone/permission'
import { usePermission } from '@/common/phone/usePermission'
import { useAppStore } from '@/store/modules/app'
import { useLifeStore } from '@/store/modules/life'

/**
 * When a life page opens: finds where the user is by now. Only who has no place yet is asked for the permission, by the page's own
 * `usePermission()`, and only once in a run of the app. Never fails; without an answer the known place stays.
 */
export async function locate({
  checkPermissionStatus,
  requestLocation,
}: Pick<ReturnType<typeof usePermission>, 'checkPermissionStatus' | 'requestLocation'>): Promise<void> {
  const life = useLifeStore()
  const { latitude, longitude } = life.locationInfo ?? {}
  const mayAsk = !(latitude && longitude) && !life.hasRefusedLocation
  const isAllowed = mayAsk ? await requestLocation() : (await checkPermissionStatus(PERMISSION_TYPES.LOCATION)) === 'granted'
  if (mayAsk) life.hasRefusedLocation = !isAllowed
  if (isAllowed) await locateAndStore().catch((error) => console.debug('[life] 获取定位失败:', error))
}

/**
 * For a page that needs the user's place: `const findPlace = useFindPlace()`, then `findPlace()` at once, later, or with what else the
 * page loads again. It asks only while the place isn't known, and by itself once the network is back.
 */
export function useFindPlace(): () => void {
  const permission = usePermission()
  const findPlace = () => {
    if (!useLifeStore().locationInfo?.latitude) void locate(permission)
  }
  watch(
    () => useAppStore().networkChange,
    (isBack) => isBack && findPlace(),
  )
  return findPlace
}
