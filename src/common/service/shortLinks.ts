import { query } from './client'

/** The site builder's own answer, handed on as it is, also where it has none. */
export const getDomain = (body: { siteId: string }, options?: { isQuiet: boolean }) =>
  query<{ data?: { domain?: string | null } | null } | null>('/api/roz/tbk/getDomain', body, options)

/** Answers the short link itself. */
export const genShortUrl = (body: { url: string }) => query<string>('/api/roz/tbk/genShortUrl', body)

export const getUserRandomCode = () => query<{ randomCode?: string | null } | null>('/api/personalMall/getUserRandomCode')
