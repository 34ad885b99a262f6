import { query } from './client'
import { paths } from './paths'

const needsAuth = 'PDD'

/** The link of the activity that doubles the commission. */
export const queryChannel44ResourceList = (body: { channelType: 44 }) =>
  query<{ shortUrl?: string }>('/api/roz/pdd/queryChannel44ResourceList', body, { needsAuth })

export interface PddChannelActivity {
  channelType: number
  /** Of channel 62. */
  keyword?: string
  /** Of channel 63. */
  goodsSign?: string
}

/** Without a url there is no such activity. */
export const fetchPddChannelActivityLink = (body: PddChannelActivity) =>
  query<{ url?: string; mobileUrl?: string; schemaUrl?: string }>(paths.fetchPddChannelActivityLink, body, { needsAuth })
