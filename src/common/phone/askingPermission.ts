import { type Ref, shallowRef } from 'vue'

interface PermissionRequest {
  /** The key of the page that requests the permission. */
  page: string | undefined
  permissionModalShow: Ref<boolean>
  currentPermissionType: Ref<string>
  handlePermissionConfirm(): void
  handlePermissionReject(): void
}

/** The current or last request for a permission. `App.vue` shows its explanation over the page that made it. */
export const askingPermission = shallowRef<PermissionRequest>()
