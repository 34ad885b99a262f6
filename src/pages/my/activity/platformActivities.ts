import type { AllianceActivity } from '@/common/service/allianceActivity'
import { query } from '@/common/service/client'
import type { ListAnswer, ListRequest } from '@/common/service/lists'

/** queryParams: keywords of the title. */
export const getPageByKeywords = (body: ListRequest) =>
  query<ListAnswer<AllianceActivity> | null>('/api/allianceActivity/getPageByKeywords', body)

/** queryParams: date, "2027-01-02". */
export const getPageByDate = (body: ListRequest) => query<ListAnswer<AllianceActivity> | null>('/api/allianceActivity/getPageByDate', body)

/** How many activities each day of a month has, which is told by its first one. */
export const getActivityCountByMonth = (body: { month: string }) =>
  query<{ data?: Record<string, number> | null } | null>('/api/allianceActivity/getActivityCountByMonth', body)
