import { post } from './client'

/** The site builder's own answer, handed on as it is. */
export const getDomain = (body: { siteId: string }, options?: { isQuiet: boolean }) =>
  post<{ data: { domain: string } }>('/api/roz/tbk/getDomain', body, options)

/** Answers the short link itself. */
export const genShortUrl = (body: { url: string }) => post<string>('/api/roz/tbk/genShortUrl', body)

export const getUserRandomCode = () => post<{ randomCode: string }>('/api/personalMall/getUserRandomCode')
