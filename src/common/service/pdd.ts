import { query } from './client'
import { paths } from './paths'

const needsAuth = 'PDD'

/** Requests the link to the activity that doubles the commission. */
export const queryChannel44ResourceList = (body: { channelType: 44 }) =>
  query<{ shortUrl?: string }>('/api/roz/pdd/queryChannel44ResourceList', body, { needsAuth })

export interface PddChannelActivity {
  channelType: number
  /** Only for channel 62. */
  keyword?: string
  /** Only for channel 63. */
  goodsSign?: string
}

/** If the response has no `url`, the activity doesn't exist. */
export const fetchPddChannelActivityLink = (body: PddChannelActivity) =>
  query<{ url?: string; mobileUrl?: string; schemaUrl?: string }>(paths.fetchPddChannelActivityLink, body, {
    needsAuth,
  })
