import { nav, type PagePath, usePage } from '@/router'
import type { QueryInput } from '@/router/types'

/**
 * Returns a function that replaces the page with the next step. Create
 * `const replacePage = useReplacePage()`, and after the request call `await replacePage('/pages/…')`. If the
 * user has left the page in the meantime, nothing happens.
 */
export function useReplacePage() {
  const page = usePage()
  return async (path: PagePath, query?: QueryInput): Promise<void> => {
    if (nav.topKey() === page.key) await nav.redirect(path, query)
  }
}
