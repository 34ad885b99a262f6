import type { AllianceActivity } from '@/common/service/allianceActivity'
import { query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'

/** Searches activities by title. `queryParams` contains the `keywords`. */
export const getPageByKeywords = (body: ListRequest) =>
  query<ListReply<AllianceActivity> | null>('/api/allianceActivity/getPageByKeywords', body)

/** Loads the activities of one day. `queryParams` contains the `date`: "2027-01-02". */
export const getPageByDate = (body: ListRequest) =>
  query<ListReply<AllianceActivity> | null>('/api/allianceActivity/getPageByDate', body)

/** Loads the number of activities on each day of a month. `month` is the first day of that month: "2027-01-01". */
export const getActivityCountByMonth = (body: { month: string }) =>
  query<{ data?: Record<string, number> | null } | null>('/api/allianceActivity/getActivityCountByMonth', body)
