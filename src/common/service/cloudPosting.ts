import type { GoodsItem } from '@/base/goodsItem'
import { htmlToPlainText, type PlainText } from '@/base/text'
import { post } from './client'

export interface CloudMessage {
  /** 0 text, 1 picture. */
  messageType: number | string
  /** The text or the picture's address. */
  content: string | PlainText
  [field: string]: unknown
}

/**
 * A post for the moments of the user's hosted WeChat account. Markup is removed from its texts. Pass texts that contain
 * none as `PlainText`, so that they stay unchanged.
 */
export interface QuickOrderPayload {
  content: (string | PlainText | CloudMessage)[]
  /** Addresses of pictures. */
  imgList: string[]
  /** The goods that the post promotes. Empty if its texts already contain the user's own link. */
  goods: Pick<GoodsItem, 'allianceType' | 'originGoodsId'>[]
  /** Comments that are posted below the moment. */
  commentList?: (string | PlainText)[]
}

export interface GroupMessages {
  targetChartRoomId: string
  content: (string | CloudMessage)[]
}

const cleanText = (entry: unknown) => (typeof entry === 'string' ? htmlToPlainText(entry) : entry)

function cleanMessage(entry: unknown) {
  const message = entry as CloudMessage | null
  const isText = typeof message?.content === 'string' && Number(message.messageType) === 0
  return isText ? { ...message, content: htmlToPlainText(message.content) } : cleanText(entry)
}

/** Removes markup from the texts, because WeChat would show its tags. */
function normalizeCloudMessage(body: { content?: unknown; commentList?: unknown }) {
  const { content, commentList } = body
  return {
    ...body,
    content: Array.isArray(content) ? content.map(cleanMessage) : content,
    commentList: Array.isArray(commentList) ? commentList.map(cleanText) : commentList,
  }
}

/** Posts one material ("一键发单", "一键发圈"). Call `ensureCloudBillingOnline` before. */
export const quickOrder = (payload: QuickOrderPayload) =>
  post('/api/vov/cloudConfig/quickOrder', normalizeCloudMessage(payload))

/** Sends messages to one of the user's groups. */
export const vovGroupMaterialCreateBatchMessage = (body: GroupMessages) =>
  post('/api/vov/vovGroupMaterial/createBatchMessage', normalizeCloudMessage(body))

/** Sends messages from an official group's materials to one of the user's groups. */
export const sourceGroupCreateBatchMessage = (body: GroupMessages) =>
  post('/api/vov/sourceGroup/createBatchMessage', normalizeCloudMessage(body))

/** Posts the chosen messages of a group to the moments. */
export const createBatchCircle = (body: QuickOrderPayload & { msgIdList: (number | string)[] }) =>
  post('/api/vov/vovGroupMaterial/createBatchCircle', normalizeCloudMessage(body))
