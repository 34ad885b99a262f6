import { showLoading, toast } from '@/router'

/**
 * Like `whileLoading`, shows a loading overlay while `work` runs, and rejects if that rejects. In addition, it then
 * shows a toast with the text `failure`, unless the user has gone back meanwhile.
 */
export async function whileLoadingOrToast<T>(failure: string, work: () => Promise<T>): Promise<T> {
  const loading = showLoading('加载中...')
  try {
    return await loading.until(work())
  } catch (reason) {
    if (!loading.left) toast(failure)
    throw reason
  } finally {
    loading.hide()
  }
}
