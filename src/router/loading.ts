import { computed, reactive, shallowReactive, watch } from 'vue'
import { bus } from '@/base/bus'
import { frontPage } from './backPress'
import { hideToast } from './toast'

export interface LoadingOptions {
  /** false: the page beneath can still be tapped. */
  mask?: boolean
  /**
   * What the back press does meanwhile. 'leaves': it ends the waiting and goes on, to close a popup or the page. 'stays': it ends only the
   * waiting. 'locked': nothing. The end of docs/pages.md tells which one a form takes.
   */
  back?: 'leaves' | 'stays' | 'locked'
}

/** One loading on the page that was on top when it began. It shows while that page does. */
class Loading {
  /** The user has pressed back, or is gone: he waits for nothing more here. */
  left = false
  private readonly waiting = new Set<() => void>()

  constructor(
    readonly title: string,
    readonly mask: boolean,
    readonly back: NonNullable<LoadingOptions['back']>,
    readonly page = frontPage.value,
  ) {}

  /** Answers what the work answers. Rejects, with no `Error`, as soon as the user has left; a later answer is dropped. */
  until<T>(work: Promise<T>): Promise<T> {
    return new Promise((resolve, reject) => {
      const leave = () => reject({ errMsg: 'loading:left' })
      const end = () => this.waiting.delete(leave)
      if (this.left) leave()
      this.waiting.add(leave)
      work.then(resolve, reject).finally(end)
    })
  }

  /** Only this one: another that began before shows again. */
  hide(): void {
    const at = loadings.indexOf(this)
    if (at >= 0) loadings.splice(at, 1)
  }

  leave(): void {
    this.left = true
    this.hide()
    for (const tell of this.waiting) tell()
  }
}

export type { Loading }

const loadings = shallowReactive<Loading[]>([])
// What a user has begun must not end in the next one's name.
bus.on('user:gone', () => {
  for (const loading of [...loadings]) loading.leave()
})
const shown = computed(() => loadings.filter(({ page }) => page === frontPage.value).at(-1))

/** What the overlay draws. The text stays until it has faded out. */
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
 * `const loading = showLoading('加载中')`, then `await loading.until(request)`, and in every outcome `loading.hide()`. With the mask
 * nothing beneath can be tapped.
 */
export function showLoading(title = '', { mask = true, back = 'leaves' }: LoadingOptions = {}): Loading {
  hideToast()
  const loading = new Loading(title, mask, back)
  loadings.push(loading)
  return loading
}

/** The loading that keeps the user from the page now. */
export const maskedLoading = (): Loading | undefined => (shown.value?.mask ? shown.value : undefined)
