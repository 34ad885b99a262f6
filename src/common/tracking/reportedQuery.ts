import { privateAddressPages } from '@/router/pageLists'
import type { Query } from '@/router/types'

/**
 * Fields with text that the user has copied or typed. It can be anything, such as a card number or a password.
 * `param` contains a whole order.
 */
const ownTexts = ['data', 'link', 'content', 'keyword', 'param', 'mobile']

/** Removes the tokens from URLs in a text, so that others may read it. */
export const withoutTokens = (text: string): string => text.replace(/(token(=|%(25)*3D))[^&"]*/gi, '$1')

const isPrivate = (route: string, name: string, value: string): boolean =>
  ownTexts.includes(name) ||
  withoutTokens(`${name}=${value}`) !== `${name}=${value}` ||
  (name === 'url' && privateAddressPages.includes(route))

/** Returns a page's query without private data: text from the user, tokens (also those in URLs) and private URLs. */
export const reportedQuery = ({ route, query }: { route: string; query: Query }): Query =>
  Object.fromEntries(Object.entries(query).filter(([name, value]) => !isPrivate(route, name, value)))
