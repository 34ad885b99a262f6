import { showLoading, toast } from '@/router'

/** Masks the page while a tap's work runs, and has a word of its own for its failure. Rejects as `whileLoading` does. */
export async function waitOr<T>(failure: string, work: () => Promise<T>): Promise<T> {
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
