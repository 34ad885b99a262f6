import { nav } from '@/router'
import { useMidPageStore } from '@/store/modules/midPage'

/** Shows the user's pages in the template centre. Goes back to it if it is open, otherwise opens it in place of editor and preview. */
export async function openMyPages(): Promise<void> {
  const routes = nav.pages().map(({ route }): string => route)
  const above = (place: number) => routes.length - 1 - place
  const index = routes.lastIndexOf('pages/mid-page/index')
  const store = useMidPageStore()
  store.pendingOwnPages = index >= 0
  const answer = index >= 0 ? await nav.back(above(index)) : 'failed'
  // The user has chosen to continue editing. When they go back later, the template centre mustn't switch to their pages.
  if (answer === 'refused') store.pendingOwnPages = false
  if (answer !== 'failed') return
  const first = routes.findIndex((route) => route.startsWith('pages/mid-page/'))
  if (index < 0 && first > 0 && (await nav.back(above(first - 1))) === 'refused') return
  await nav.push('/pages/mid-page/index', { tab: 1 })
}
