import { nav, type PagePath, routeOf } from '@/router'

/** Goes back to the page of this route that is open; the newest, where there are several. Answers false where none is. */
export async function backToPage(path: PagePath): Promise<boolean> {
  const pages = nav.pages()
  const at = pages.findLastIndex(({ route }) => route === routeOf(path))
  const above = pages.length - 1 - at
  if (at >= 0 && above) await nav.back(above)
  return at >= 0
}
