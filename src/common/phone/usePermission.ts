import { getCurrentScope, onScopeDispose, ref } from 'vue'
import { isIos } from '@/platform/system'
import { checkPermission, PERMISSION_TYPES, type PermissionStatus, requestPermissionWithGuide } from './permission'

/**
 * Asks for permissions with the page's own explanation. The page draws it:
 * `<PermissionModal v-model:show="permissionModalShow" :permission-type="currentPermissionType"
 * @confirm="handlePermissionConfirm" @reject="handlePermissionReject" />`
 */
export function usePermission() {
  const permissionModalShow = ref(false)
  const currentPermissionType = ref('')
  let answer: ((consents: boolean) => void) | undefined

  function settle(consents: boolean): void {
    permissionModalShow.value = false
    answer?.(consents)
    answer = undefined
  }
  const handlePermissionConfirm = (): void => settle(true)
  const handlePermissionReject = (): void => settle(false)
  if (getCurrentScope()) onScopeDispose(handlePermissionReject)

  const explain = (type: string): Promise<boolean> =>
    new Promise((resolve) => {
      // There is one explanation at a time: whoever waits for an earlier one is refused.
      handlePermissionReject()
      answer = resolve
      currentPermissionType.value = type
      permissionModalShow.value = true
    })

  /** Whether the permission is granted in the end; never fails. */
  const requestPermission = (type: string, { useCustomModal = true } = {}): Promise<boolean> =>
    requestPermissionWithGuide(type, useCustomModal ? { customModal: explain } : {})

  const checkPermissionStatus = (type: string): Promise<PermissionStatus> =>
    checkPermission(type).catch((error) => {
      console.debug('权限检查失败:', error)
      return 'denied'
    })

  const photos = isIos() ? PERMISSION_TYPES.PHOTO_LIBRARY : PERMISSION_TYPES.ALBUM

  return {
    permissionModalShow,
    currentPermissionType,
    requestPermission,
    checkPermissionStatus,
    handlePermissionConfirm,
    handlePermissionReject,
    requestLocation: () => requestPermission(PERMISSION_TYPES.LOCATION),
    requestCamera: () => requestPermission(PERMISSION_TYPES.CAMERA),
    requestAlbum: () => requestPermission(PERMISSION_TYPES.ALBUM),
    requestIosPhotoLibrary: () => requestPermission(photos),
    requestPush: () => requestPermission(PERMISSION_TYPES.PUSH),
    requestContact: () => requestPermission(PERMISSION_TYPES.CONTACT),
    PERMISSION_TYPES,
  }
}
