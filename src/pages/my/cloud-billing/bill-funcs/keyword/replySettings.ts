import { post, query } from '@/common/service/client'
import type { KeywordRule } from '@/common/service/cloudReplies'
import type { Chip } from '../chips'

/** What the device says by itself in one order group. */
export interface GroupReplySettings {
  id: number
  roomName?: string
  roomAvatar?: string
  /** The rules that hold there. */
  keyword?: { keyword_id: number | string; keyword_name: string }[] | null
  wordEnabled?: number
  welcomeMessage?: string | null
  welcomeEnabled?: number
}
export const queryKeywordList = () => query<GroupReplySettings[]>('/api/vov/cloudConfig/queryKeywordList', {})
export const updateKeywordEnabled = (body: { id: number; wordEnabled: 0 | 1 }) => post('/api/vov/cloudConfig/updateKeywordEnabled', body)
/** Takes the group's whole new list. */
export const updateKeyword = (id: number, chips: readonly Chip[]) =>
  post('/api/vov/cloudConfig/updateKeyword', {
    id,
    keyword: chips.map(({ label, value }) => ({ keyword_id: value, keyword_name: label })),
  })
export const keywordChips = ({ keyword }: GroupReplySettings): Chip[] =>
  (keyword ?? []).map(({ keyword_id: id, keyword_name: label }) => ({ label, value: String(id) }))

/** Whether the operators' own keywords hold in all groups. */
export interface OfficialKeywords {
  id: number
  officialKeywordEnabled?: number
}
export const queryVovKeyWordEnabled = () => query<OfficialKeywords | null>('/api/vov/cloudConfig/queryVovKeyWordEnabled', {})
export const updateVovKeyWordEnabled = (body: { id: number; officialKeywordEnabled: 0 | 1 }) =>
  post('/api/vov/cloudConfig/updateVovKeyWordEnabled', body)

export type OfficialKeyword = Pick<KeywordRule, 'id' | 'keyword' | 'replyType' | 'replyContent'>
export const queryVovKeyWordList = () => query<OfficialKeyword[]>('/api/vov/cloudConfig/queryVovKeyWordList', {})

export const deleteKeywordManage = (body: { id: number }) => post('/api/vov/cloudConfig/deleteKeywordManage', body)
