import { showLoading } from '@/router'

/** Shows a loading message until the promise settles. The user can use the page in the meantime. */
export async function showLoadingUntil(work: Promise<unknown>): Promise<void> {
  const loading = showLoading('正在加载', { mask: false })
  await work.finally(() => loading.hide())
}
