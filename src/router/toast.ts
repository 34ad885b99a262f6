import { onBeforeUnmount, onMounted, reactive } from 'vue'
import { usePage } from './pageHooks'

export interface ToastOptions {
  /** Shown above the text: the path of a picture or the name of an icon. */
  image?: string
  position?: 'middle' | 'bottom'
  /** In ms. With 0, the toast stays until `hideToast` is called. */
  duration?: number
}

export const toastState = reactive({ show: false, text: '', image: '', position: 'middle' as 'middle' | 'bottom' })
let timer: ReturnType<typeof setTimeout> | undefined

/** Functions that return whether there is something in the middle of the screen that a toast must not cover. */
const obstacles = new Set<() => boolean>()
/**
 * Moves the toast to the bottom if necessary. Waits a frame, because the failure that it reports
 * may also change the page.
 */
const moveIfInTheWay = () =>
  requestAnimationFrame(() => {
    if (toastState.position === 'middle' && [...obstacles].some((isInTheWay) => isInTheWay()))
      toastState.position = 'bottom'
  })
/** Shows toasts further down if they would cover this button or the line above it. */
export function useToastObstacle(button: () => Element | undefined): void {
  const page = usePage()
  const isInTheWay = () => {
    const place = page.shown ? button()?.getBoundingClientRect() : undefined
    if (!place || place.bottom <= 0) return false
    const distanceFromMiddle = Math.abs((place.top + place.bottom - window.innerHeight) / 2)
    return distanceFromMiddle < 90
  }
  onMounted(() => {
    obstacles.add(isInTheWay)
    moveIfInTheWay()
  })
  onBeforeUnmount(() => obstacles.delete(isInTheWay))
}

let mutedUntil = 0
/**
 * Shows no toasts for the given number of ms. For pages that open by themselves and already explain what has happened.
 */
export function muteToasts(duration: number): void {
  hideToast()
  mutedUntil = performance.now() + duration
}

/** Shows a toast, which replaces the previous one. */
export function toast(text: string, { image = '', position = 'middle', duration = 2000 }: ToastOptions = {}): void {
  if (!text || performance.now() < mutedUntil) return
  clearTimeout(timer)
  Object.assign(toastState, { show: true, text, image, position })
  if (obstacles.size) moveIfInTheWay()
  if (duration > 0) timer = setTimeout(hideToast, duration)
}

/** Shows a toast with a tick, to confirm something that the user has done. */
export const toastDone = (text: string, duration?: number): void =>
  toast(text, { image: '/static/images/icon/zl_s.png', duration })

export function hideToast(): void {
  clearTimeout(timer)
  toastState.show = false
}
