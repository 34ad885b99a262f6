import { nav, type PagePath, routeOf } from '@/router'

/**
 * Goes back to the open page with this route, or to the newest one if there are several. Resolves
 * with false if there is none.
 */
export async function backToPage(path: PagePath): Promise<boolean> {
  const pages = nav.pages()
  const at = pages.findLastIndex(({ route }) => route === routeOf(path))
  const above = pages.length - 1 - at
  if (at >= 0 && above) await nav.back(above)
  return at >= 0
}
