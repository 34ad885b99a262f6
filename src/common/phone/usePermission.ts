import { getCurrentScope, hasInjectionContext, inject, onScopeDispose, ref } from 'vue'
import { isIos } from '@/platform/system'
import { PAGE } from '@/router/pageHooks'
import { askingPermission } from './askingPermission'
import { checkPermission, PERMISSION_TYPES, type PermissionStatus, requestPermissionWithGuide } from './permission'

/**
 * Requests permissions, with an explanation before the system asks. Create
 * `const { requestLocation } = usePermission()`, then call `if (!(await requestLocation())) return`. `App.vue` shows
 * the explanation. With `isShownByApp: false` the caller has to show it, and to pass on the user's answer.
 */
export function usePermission({ isShownByApp = true } = {}) {
  const page = hasInjectionContext() ? inject(PAGE, undefined)?.key : undefined
  const permissionModalShow = ref(false)
  const currentPermissionType = ref('')
  let resolveConsent: ((consents: boolean) => void) | undefined

  function settle(consents: boolean): void {
    permissionModalShow.value = false
    resolveConsent?.(consents)
    resolveConsent = undefined
  }
  const handlePermissionConfirm = (): void => settle(true)
  const handlePermissionReject = (): void => settle(false)
  if (getCurrentScope()) onScopeDispose(handlePermissionReject)

  const explain = (type: string): Promise<boolean> =>
    new Promise((resolve) => {
      // Only one explanation can be open, so a request that still waits for an earlier one is refused.
      handlePermissionReject()
      if (isShownByApp) {
        askingPermission.value?.handlePermissionReject()
        askingPermission.value = {
          page,
          permissionModalShow,
          currentPermissionType,
          handlePermissionConfirm,
          handlePermissionReject,
        }
      }
      resolveConsent = resolve
      currentPermissionType.value = type
      permissionModalShow.value = true
    })

  /** Resolves with whether the permission is granted in the end. Never rejects. */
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
