import { showLoading } from '@/router'
import type { LoadingOptions } from '@/router/loading'

/**
 * For what a tap has to ask for before it leads anywhere: `await whileLoading(() => request())`. It rejects, with no `Error`, once
 * the user has pressed back.
 */
export function whileLoading<T>(work: () => Promise<T>, title = '加载中...', options?: LoadingOptions): Promise<T> {
  const loading = showLoading(title, options)
  return loading.until(work()).finally(() => loading.hide())
}
