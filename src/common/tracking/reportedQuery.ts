import { privateAddressPages } from '@/router/pageLists'
import type { Query } from '@/router/types'

/** Hold what the user has copied or typed, which can be anything: a card's number, a password. */
const ownTexts = ['data', 'link', 'content', 'keyword']

const isPrivate = (route: string, name: string, value: string): boolean =>
  ownTexts.includes(name) || /token(=|%(25)*3D)/i.test(`${name}=${value}`) || (name === 'url' && privateAddressPages.includes(route))

/** A page's query as others may read it: without the user's texts, tokens (also those in an address) and private addresses. */
export const reportedQuery = ({ route, query }: { route: string; query: Query }): Query =>
  Object.fromEntries(Object.entries(query).filter(([name, value]) => !isPrivate(route, name, value)))
