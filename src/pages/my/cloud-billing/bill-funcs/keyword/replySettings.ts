import { HandledError } from '@/base/handledError'
import { post, query } from '@/common/service/client'
import { toast } from '@/router'
import type { Chip } from '../chips'

/** An automatic reply of the device to a keyword. */
export interface KeywordRule {
  id: number
  keyword: string
  /** 0: exact match, 1: fuzzy match. */
  matchType: 0 | 1
  /** 0: text, 1: picture. */
  replyType: 0 | 1
  /** The text, or the URL of the picture. */
  replyContent: string
  /** The `roomId`s of the groups in which the rule applies, separated by ",". */
  roomIds: string
  roomInfo?: { roomId: string; roomName?: string }[]
  createTime?: string | number
}

type KeywordRuleForm = Omit<KeywordRule, 'id' | 'roomInfo' | 'createTime'>

export const queryKeywordManageList = (options?: { isReading: boolean }) =>
  query<KeywordRule[]>('/api/vov/cloudConfig/queryKeywordManageList', {}, options)
export const addKeywordManage = (body: KeywordRuleForm) => post('/api/vov/cloudConfig/addKeywordManage', body)
/** Whether the same rule already exists. */
export async function hasKeywordRule(rule: KeywordRuleForm): Promise<boolean> {
  const { data } = await queryKeywordManageList({ isReading: false })
  const fields = Object.keys(rule) as (keyof KeywordRuleForm)[]
  return (data ?? []).some((known) => fields.every((field) => String(known[field]) === String(rule[field])))
}
export const updateKeywordManage = (body: KeywordRuleForm & { id: number }) =>
  post('/api/vov/cloudConfig/updateKeywordManage', body)
export const deleteKeywordManage = (body: { id: number }) => post('/api/vov/cloudConfig/deleteKeywordManage', body)

/**
 * The automatic messages of the device in one of the groups that it posts to: keyword replies and the welcome message.
 */
export interface GroupReplySettings {
  id: number
  roomName?: string
  roomAvatar?: string
  /** The keyword rules that apply in the group. */
  keyword?: { keyword_id: number | string; keyword_name: string }[] | null
  wordEnabled?: number
  welcomeMessage?: string | null
  welcomeEnabled?: number
}
export const queryKeywordList = (options?: { isReading: boolean }) =>
  query<GroupReplySettings[]>('/api/vov/cloudConfig/queryKeywordList', {}, options)
export const updateKeywordEnabled = (body: { id: number; wordEnabled: 0 | 1 }) =>
  post('/api/vov/cloudConfig/updateKeywordEnabled', body)
export const keywordChips = ({ keyword }: GroupReplySettings): Chip[] =>
  (keyword ?? []).map(({ keyword_id: id, keyword_name: label }) => ({ label, value: String(id) }))
/**
 * The gateway expects a group's whole list, so this changes the stored one: it may already have a new rule
 * that the page doesn't show.
 */
export async function changeKeywords(id: number, change: (chips: Chip[]) => Chip[]): Promise<void> {
  const group = (await queryKeywordList({ isReading: false })).data?.find((each) => each.id === id)
  if (!group) {
    toast('操作失败，请稍后重试')
    throw new HandledError('The group is gone')
  }
  const keyword = change(keywordChips(group)).map(({ label, value }) => ({ keyword_id: value, keyword_name: label }))
  await post('/api/vov/cloudConfig/updateKeyword', { id, keyword })
}

/** Whether the operators' keywords apply in all groups. */
export interface OfficialKeywords {
  id: number
  officialKeywordEnabled?: number
}
export const queryVovKeyWordEnabled = () =>
  query<OfficialKeywords | null>('/api/vov/cloudConfig/queryVovKeyWordEnabled', {})
export const updateVovKeyWordEnabled = (body: { id: number; officialKeywordEnabled: 0 | 1 }) =>
  post('/api/vov/cloudConfig/updateVovKeyWordEnabled', body)

export type OfficialKeyword = Pick<KeywordRule, 'id' | 'keyword' | 'replyType' | 'replyContent'>
export const queryVovKeyWordList = () => query<OfficialKeyword[]>('/api/vov/cloudConfig/queryVovKeyWordList', {})
