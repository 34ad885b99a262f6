import { reactive } from 'vue'

export interface ToastOptions {
  /** Above the text: a picture's path or an icon's name. */
  image?: string
  position?: 'middle' | 'bottom'
  /** In ms; 0 keeps it until hideToast(). */
  duration?: number
}

export const toastState = reactive({ show: false, text: '', image: '', position: 'middle' as 'middle' | 'bottom' })
let timer: ReturnType<typeof setTimeout> | undefined

/** A later toast takes the place of the one that shows. */
export function toast(text: string, { image = '', position = 'middle', duration = 2000 }: ToastOptions = {}): void {
  if (!text) return
  clearTimeout(timer)
  Object.assign(toastState, { show: true, text, image, position })
  if (duration > 0) timer = setTimeout(hideToast, duration)
}

/** For what the user has done himself: a tick above the text. */
export const toastDone = (text: string, duration?: number): void => toast(text, { image: '/static/images/icon/zl_s.png', duration })

export function hideToast(): void {
  clearTimeout(timer)
  toastState.show = false
}
