import { showLoading } from '@/router'
import type { LoadingOptions } from '@/router/loading'

/**
 * Shows a loading overlay while a tap waits for a request: `await whileLoading(() => request())`. If the user presses
 * back, it rejects with a `CancelledError`.
 */
export function whileLoading<T>(work: () => Promise<T>, title = '加载中...', options?: LoadingOptions): Promise<T> {
  const loading = showLoading(title, options)
  return loading.until(work()).finally(() => loading.hide())
}
