import { nav, type PagePath, usePage } from '@/router'
import type { QueryInput } from '@/router/types'

/**
 * For a step whose next one takes its place: `const replacePage = useReplacePage()`, then after its request
 * `await replacePage('/pages/…')`. Who has left meanwhile stays where he is.
 */
export function useReplacePage() {
  const page = usePage()
  return async (path: PagePath, query?: QueryInput): Promise<void> => {
    if (nav.topKey() === page.key) await nav.redirect(path, query)
  }
}
