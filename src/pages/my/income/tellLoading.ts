import { showLoading } from '@/router'

/** Says that figures are on their way. The page can be used meanwhile. */
export async function tellLoading(work: Promise<unknown>): Promise<void> {
  const loading = showLoading('正在加载', { mask: false })
  await work.finally(() => loading.hide())
}
