import { getCurrentScope, hasInjectionContext, inject, onScopeDispose, ref } from 'vue'
import { isIos } from '@/platform/system'
import { PAGE } from '@/router/pageHooks'
import { askingPermission } from './askingPermission'
import { checkPermission, PERMISSION_TYPES, type PermissionStatus, requestPermissionWithGuide } from './permission'

/**
 * Asks for permissions, each with an explanation first: `const { requestLocation } = usePermission()`, then
 * `if (!(await requestLocation())) return`. `App.vue` draws the explanation, unless `isDrawn` is false: then whoever asks tells the user
 * why, and hands his answer on.
 */
export function usePermission({ isDrawn = true } = {}) {
  const page = hasInjectionContext() ? inject(PAGE, undefined)?.key : undefined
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
      if (isDrawn) {
        askingPermission.value?.handlePermissionReject()
        askingPermission.value = { page, permissionModalShow, currentPermissionType, handlePermissionConfirm, handlePermissionReject }
      }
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
