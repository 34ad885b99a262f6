import { reactive } from 'vue'

export const loadingState = reactive({ show: false, title: '', mask: true })

/** With the mask nothing beneath can be tapped, and the back press does nothing. */
export function showLoading(title = '', { mask = true }: { mask?: boolean } = {}): void {
  Object.assign(loadingState, { show: true, title, mask })
}

export function hideLoading(): void {
  loadingState.show = false
}
