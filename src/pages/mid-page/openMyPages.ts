import { nav } from '@/router'
import { useMidPageStore } from '@/store/modules/midPage'

/**
 * Shows the user's pages in the template centre. Goes back to it if it is open, otherwise opens it in
 * place of editor and preview.
 */
export async function openMyPages(): Promise<void> {
  const store = useMidPageStore()
  const routes = nav.pages().map(({ route }): string => route)
  /** How many pages are open above the one at this index. */
  const pagesAbove = (index: number) => routes.length - 1 - index
  const centre = routes.lastIndexOf('pages/mid-page/index')
  store.pendingOwnPages = centre >= 0
  if (centre >= 0) {
    const outcome = await nav.back(pagesAbove(centre))
    // The user has chosen to continue editing. When they go back later, the template centre
    // mustn't switch to their pages.
    if (outcome === 'refused') store.pendingOwnPages = false
    if (outcome !== 'failed') return
  } else {
    const firstToClose = routes.findIndex((route) => route.startsWith('pages/mid-page/'))
    const outcome = firstToClose > 0 ? await nav.back(pagesAbove(firstToClose - 1)) : undefined
    if (outcome === 'refused') return
  }
  await nav.push('/pages/mid-page/index', { tab: 1 })
}
