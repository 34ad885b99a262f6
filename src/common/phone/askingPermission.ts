import { type Ref, shallowRef } from 'vue'

interface Asking {
  /** The key of the page that asks. */
  page: string | undefined
  permissionModalShow: Ref<boolean>
  currentPermissionType: Ref<string>
  handlePermissionConfirm(): void
  handlePermissionReject(): void
}

/** Who asks the user for a permission, or did last: `App.vue` has the explanation drawn over that page. */
export const askingPermission = shallowRef<Asking>()
