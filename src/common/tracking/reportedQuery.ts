import { privateAddressPages } from '@/router/pageLists'
import type { Query } from '@/router/types'

/** Hold what the user has copied or typed, which can be anything: a card's number, a password. `param` holds a whole order. */
const ownTexts = ['data', 'link', 'content', 'keyword', 'param', 'mobile']

/** A text as others may read it: where it holds an address with a token, the token is gone. */
export const withoutTokens = (text: string): string => text.replace(/(token(=|%(25)*3D))[^&"]*/gi, '$1')

const isPrivate = (route: string, name: string, value: string): boolean =>
  ownTexts.includes(name) ||
  withoutTokens(`${name}=${value}`) !== `${name}=${value}` ||
  (name === 'url' && privateAddressPages.includes(route))

/** A page's query as others may read it: without the user's texts, tokens (also those in an address) and private addresses. */
export const reportedQuery = ({ route, query }: { route: string; query: Query }): Query =>
  Object.fromEntries(Object.entries(query).filter(([name, value]) => !isPrivate(route, name, value)))
