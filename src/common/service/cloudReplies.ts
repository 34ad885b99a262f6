import { post, query } from './client'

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

export const queryKeywordManageList = (body: object = {}) => query<KeywordRule[]>('/api/vov/cloudConfig/queryKeywordManageList', body)
export const addKeywordManage = (body: KeywordRuleForm) => post('/api/vov/cloudConfig/addKeywordManage', body)
export const updateKeywordManage = (body: KeywordRuleForm & { id: number }) => post('/api/vov/cloudConfig/updateKeywordManage', body)

/** An empty message removes it; the id is the order group's. */
export const updateWelcomeMessage = (body: { id: number; welcomeMessage: string }) =>
  post('/api/vov/cloudConfig/updateWelcomeMessage', body)
