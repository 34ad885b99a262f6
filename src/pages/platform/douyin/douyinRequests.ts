import { query } from '@/common/service/client'

/**
 * Creates the user's own link to a recommended product in Douyin. `share_command` is a text
 * that opens the same product.
 */
export const dyHcpRecommendGenerateLink = (body: { productOpenId: string }) =>
  query<{ dy_deeplink?: string; share_command?: string } | null>('/api/convertLink/dyHcpRecommendGenerateLink', body)
