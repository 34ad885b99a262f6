import { query } from './client'

/** The gateway passes on the site builder's response unchanged, so any part of it can be missing. */
export const getDomain = (body: { siteId: string }, options?: { isQuiet: boolean }) =>
  query<{ data?: { domain?: string | null } | null } | null>('/api/roz/tbk/getDomain', body, options)

/** Resolves with the short link. */
export const genShortUrl = (body: { url: string }) => query<string>('/api/roz/tbk/genShortUrl', body)

export const getUserRandomCode = () =>
  query<{ randomCode?: string | null } | null>('/api/personalMall/getUserRandomCode')
