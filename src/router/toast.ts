import { onBeforeUnmount, onMounted, reactive } from 'vue'
import { usePage } from './pageHooks'

export interface ToastOptions {
  /** Above the text: a picture's path or an icon's name. */
  image?: string
  position?: 'middle' | 'bottom'
  /** In ms; 0 keeps it until hideToast(). */
  duration?: number
}

export const toastState = reactive({ show: false, text: '', image: '', position: 'middle' as 'middle' | 'bottom' })
let timer: ReturnType<typeof setTimeout> | undefined

/** Answer whether something that a toast mustn't cover stands in the middle of the screen. */
const covers = new Set<() => boolean>()
/** Once the page is drawn as it is after the failure that the toast tells of. */
const makeRoom = () =>
  requestAnimationFrame(() => {
    if (toastState.position === 'middle' && [...covers].some((isCovered) => isCovered())) toastState.position = 'bottom'
  })
/** A toast doesn't lie on this button, nor on the line above it, but lower. Called in the set-up of its component. */
export function keepUncovered(button: () => Element | undefined): void {
  const page = usePage()
  const isCovered = () => {
    const { top = 0, bottom = 0 } = (page.shown && button()?.getBoundingClientRect()) || {}
    return bottom > 0 && Math.abs(top + bottom - window.innerHeight) < 180
  }
  onMounted(() => {
    covers.add(isCovered)
    makeRoom()
  })
  onBeforeUnmount(() => covers.delete(isCovered))
}

let heldUntil = 0
/** For so many ms nobody is told anything: a page that opens by itself says it all. */
export function holdToasts(duration: number): void {
  hideToast()
  heldUntil = performance.now() + duration
}

/** A later toast takes the place of the one that shows. */
export function toast(text: string, { image = '', position = 'middle', duration = 2000 }: ToastOptions = {}): void {
  if (!text || performance.now() < heldUntil) return
  clearTimeout(timer)
  Object.assign(toastState, { show: true, text, image, position })
  if (covers.size) makeRoom()
  if (duration > 0) timer = setTimeout(hideToast, duration)
}

/** For what the user has done himself: a tick above the text. */
export const toastDone = (text: string, duration?: number): void => toast(text, { image: '/static/images/icon/zl_s.png', duration })

export function hideToast(): void {
  clearTimeout(timer)
  toastState.show = false
}
