import { buildQuery } from '@/base/urls'
import { nav } from '.'
import type { PagePath } from './pageTable'
import type { NavigationOptions, NavigationResult, Query } from './types'

const opening = new Map<string, Promise<NavigationResult>>()

/**
 * Opens a page, unless it's already on top or being opened with the same query. With this, several rejected requests open a single login
 * page.
 */
export function pushOnce(path: PagePath, query: Query = {}, options?: NavigationOptions): Promise<NavigationResult> {
  const address = `${path}?${buildQuery(query)}`
  const top = nav.pages().at(-1)
  if (top && `/${top.route}?${buildQuery(top.query)}` === address) return Promise.resolve('done')
  const running = opening.get(address) ?? nav.push(path, query, options).finally(() => opening.delete(address))
  opening.set(address, running)
  return running
}
