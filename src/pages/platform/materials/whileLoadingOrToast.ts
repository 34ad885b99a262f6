import { type Loading, showLoading, toast } from '@/router'

/**
 * Like `whileLoading`, shows a loading overlay while `work` runs, and rejects if that rejects. In addition, it then
 * shows a toast with the text `failure`, unless the user has gone back meanwhile. If `work` has several steps, it waits
 * for each with `loading.until`, so that it also ends when the user goes back.
 */
export async function whileLoadingOrToast<T>(failure: string, work: (loading: Loading) => Promise<T>): Promise<T> {
  const loading = showLoading('加载中...')
  try {
    return await loading.until(work(loading))
  } catch (reason) {
    if (!loading.left) toast(failure)
    throw reason
  } finally {
    loading.hide()
  }
}
