import { post, query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'
import type { MidPage, MidPageSavePayload } from '@/common/service/midPage'

/** A template as the template centre lists it. */
export interface MidPageTemplate {
  id: number
  name?: string
  title?: string
  cover?: string
}

/** A saved page, as the user's list shows it. */
export interface MidPageSummary {
  id: number
  name?: string
  cover?: string
  /** The time of the last save. */
  updateTime?: string | number
}

export const getTemplateList = () =>
  query<{ templates?: MidPageTemplate[]; maxPageCount?: number; savedPageCount?: number } | null>(
    '/api/midPage/getTemplateList',
  )
/** `queryParams` can contain a `name` to search for. */
export const getMyPageList = (body: ListRequest) =>
  query<ListReply<MidPageSummary> | null>('/api/midPage/getMyPageList', body)
export const getMyPage = (body: { id: number }) => query<MidPage | null>('/api/midPage/getMyPage', body)
export const savePage = (body: MidPageSavePayload) => post<{ id?: number } | null>('/api/midPage/savePage', body)
export const deletePage = (body: { id: number }) => post('/api/midPage/deletePage', body, { handlesNetworkError: true })
