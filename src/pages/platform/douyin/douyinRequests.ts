import { query } from '@/common/service/client'

/** Opens a recommended product in Douyin, with the user's promotion. `share_command` is the text that does the same. */
export const dyHcpRecommendGenerateLink = (body: { productOpenId: string }) =>
  query<{ dy_deeplink?: string; share_command?: string } | null>('/api/convertLink/dyHcpRecommendGenerateLink', body)
