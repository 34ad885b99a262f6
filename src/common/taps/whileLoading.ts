import { showLoading } from '@/router'

/**
 * For what a tap has to ask for before it leads anywhere: `await whileLoading(() => request())`. It rejects, with no `Error`, once
 * the user has pressed back.
 */
export function whileLoading<T>(work: () => Promise<T>, title = '加载中...'): Promise<T> {
  const loading = showLoading(title)
  return loading.until(work()).finally(() => loading.hide())
}
