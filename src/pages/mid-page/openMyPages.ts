import { nav } from '@/router'
import { ownPages } from './templateCentre'

/** Leads to the user's pages: back to the template centre where it is open, else to a new one in place of all its pages. */
export async function openMyPages(): Promise<void> {
  const routes = nav.pages().map(({ route }): string => route)
  const above = (place: number) => routes.length - 1 - place
  const index = routes.lastIndexOf('pages/mid-page/index')
  ownPages.areWanted = index >= 0
  const answer = index >= 0 ? await nav.back(above(index)) : 'failed'
  // He goes on editing, and comes there some other time.
  if (answer === 'refused') ownPages.areWanted = false
  if (answer !== 'failed') return
  const first = routes.findIndex((route) => route.startsWith('pages/mid-page/'))
  if (index < 0 && first > 0 && (await nav.back(above(first - 1))) === 'refused') return
  await nav.push('/pages/mid-page/index', { tab: 1 })
}
