import { post, query } from '@/common/service/client'
import { toast } from '@/router'
import type { Chip } from '../chips'

/** What the cloud device answers to a keyword. */
export interface KeywordRule {
  id: number
  keyword: string
  /** 0 exact, 1 fuzzy. */
  matchType: 0 | 1
  /** 0 text, 1 picture. */
  replyType: 0 | 1
  /** The text, or the picture's address. */
  replyContent: string
  /** The roomIds of its groups, joined by ",". */
  roomIds: string
  roomInfo?: { roomId: string; roomName?: string }[]
  createTime?: string | number
}

type KeywordRuleForm = Omit<KeywordRule, 'id' | 'roomInfo' | 'createTime'>

export const queryKeywordManageList = (options?: { isReading: boolean }) =>
  query<KeywordRule[]>('/api/vov/cloudConfig/queryKeywordManageList', {}, options)
export const addKeywordManage = (body: KeywordRuleForm) => post('/api/vov/cloudConfig/addKeywordManage', body)
/** Whether such a rule is there, before it is added. */
export const hasKeywordRule = async (rule: KeywordRuleForm): Promise<boolean> =>
  ((await queryKeywordManageList({ isReading: false })).data ?? []).some((known) =>
    Object.entries(rule).every(([name, value]) => String(known[name as keyof KeywordRule]) === String(value)),
  )
export const updateKeywordManage = (body: KeywordRuleForm & { id: number }) => post('/api/vov/cloudConfig/updateKeywordManage', body)
export const deleteKeywordManage = (body: { id: number }) => post('/api/vov/cloudConfig/deleteKeywordManage', body)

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
export const queryKeywordList = (options?: { isReading: boolean }) =>
  query<GroupReplySettings[]>('/api/vov/cloudConfig/queryKeywordList', {}, options)
export const updateKeywordEnabled = (body: { id: number; wordEnabled: 0 | 1 }) => post('/api/vov/cloudConfig/updateKeywordEnabled', body)
export const keywordChips = ({ keyword }: GroupReplySettings): Chip[] =>
  (keyword ?? []).map(({ keyword_id: id, keyword_name: label }) => ({ label, value: String(id) }))
/** The gateway takes the group's whole new list. It is made of the stored one: a new rule may have come into that by itself. */
export async function changeKeywords(id: number, change: (chips: Chip[]) => Chip[]): Promise<void> {
  const group = (await queryKeywordList({ isReading: false })).data?.find((each) => each.id === id)
  if (!group) {
    toast('操作失败，请稍后重试')
    throw { errMsg: 'group:gone' }
  }
  const keyword = change(keywordChips(group)).map(({ label, value }) => ({ keyword_id: value, keyword_name: label }))
  await post('/api/vov/cloudConfig/updateKeyword', { id, keyword })
}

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
