import { computed, reactive, shallowReactive, watch } from 'vue'
import { bus } from '@/base/bus'
import { CancelledError } from '@/base/handledError'
import { topPageKey } from './backPress'
import { hideToast } from './toast'

export interface LoadingOptions {
  /** If false, the page beneath can still be tapped. */
  mask?: boolean
  /**
   * What the back press does while a loading with `mask` shows. 'leaves': it stops waiting, and also closes a
   * popup or the page. 'stays': it only stops waiting. 'locked': it does nothing. The end of docs/pages.md
   * explains which one to use for a form.
   */
  back?: 'leaves' | 'stays' | 'locked'
}

/**
 * A loading indicator. It belongs to the page that was on top when it was created, and is only visible
 * while that page is on top.
 */
class Loading {
  /** The user no longer waits, because they have pressed back or signed out. */
  left = false
  private readonly waiting = new Set<() => void>()

  constructor(
    readonly title: string,
    readonly mask: boolean,
    readonly back: NonNullable<LoadingOptions['back']>,
    readonly page = topPageKey.value,
  ) {}

  /**
   * Settles like `work`. If the user stops waiting before, it rejects at once with a
   * `CancelledError`, and ignores `work`.
   */
  until<T>(work: Promise<T>): Promise<T> {
    return new Promise((resolve, reject) => {
      const leave = () => reject(new CancelledError('The user no longer waits'))
      const end = () => this.waiting.delete(leave)
      if (this.left) leave()
      this.waiting.add(leave)
      work.then(resolve, reject).finally(end)
    })
  }

  /** Hides only this loading. If an earlier one is still running, that one shows again. */
  hide(): void {
    const at = loadings.indexOf(this)
    if (at >= 0) loadings.splice(at, 1)
  }

  leave(): void {
    this.left = true
    this.hide()
    for (const leave of this.waiting) leave()
  }
}

export type { Loading }

const loadings = shallowReactive<Loading[]>([])
// What one user has started must not continue in the name of the next one.
bus.on('user:gone', () => {
  for (const loading of [...loadings]) loading.leave()
})
const shown = computed(() => loadings.filter(({ page }) => page === topPageKey.value).at(-1))

/** What `overlays.vue` draws. The title isn't cleared, so that it stays visible while the loading fades out. */
export const loadingState = reactive({ show: false, title: '', mask: true })
watch(
  shown,
  (loading) => {
    loadingState.show = loading !== undefined
    if (loading) Object.assign(loadingState, { title: loading.title, mask: loading.mask })
  },
  { flush: 'sync' },
)

/**
 * Shows a loading indicator: `const loading = showLoading('加载中')`, then `await loading.until(request)`, and
 * `loading.hide()` in a `finally` block. With `mask`, nothing beneath it can be tapped.
 */
export function showLoading(title = '', { mask = true, back = 'leaves' }: LoadingOptions = {}): Loading {
  hideToast()
  const loading = new Loading(title, mask, back)
  loadings.push(loading)
  return loading
}

/** Returns the loading that currently prevents the user from using the page, if there is one. */
export const maskedLoading = (): Loading | undefined => (shown.value?.mask ? shown.value : undefined)
