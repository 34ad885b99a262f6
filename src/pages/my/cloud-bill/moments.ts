import { PlainText } from '@/base/text'
import { copyText } from '@/common/clipboard/copyText'
import { commandOrLink, convertMaterialGoods, postToMoments } from '@/common/materials'
import type { MomentPreviewItem } from '@/common/service/wechatMoments'
import { whileLoading } from '@/common/taps/whileLoading'
import { toast } from '@/router'
import { useUserStore } from '@/store/modules/user'

const entities: Record<string, string> = { lt: '<', gt: '>', amp: '&', quot: '"', '#39': "'", nbsp: ' ' }

/**
 * Removes markup from a moment's text and keeps its line breaks. Also removes a "." before a break, which authors add
 * so that WeChat keeps the empty line.
 */
export const cleanMomentText = (text: string | null | undefined): string =>
  (text ?? '')
    .replace(/<(?!br\b)\/?[a-z][^>]*>/gi, '')
    .replace(/&(lt|gt|amp|quot|#39|nbsp);/g, (_, name: string) => entities[name]!)
    .replace(/(?:\.\s*)?<br\s*\/?>\s*/gi, '\n')
    .replace(/\n+/g, '\n')
    .trim()

export const copyMomentText = (clean: string): Promise<void> =>
  copyText(clean && new PlainText(clean), '已复制到剪切板')

/**
 * Copies the text, followed by the user's own link to the goods, if there are any. The original link is used
 * if that can't be created.
 */
export async function copyMoment(moment: MomentPreviewItem): Promise<void> {
  const { allianceType, originGoodsId, link } = moment
  const text = cleanMomentText(moment.content)
  if (!originGoodsId && !link) return copyMomentText(text)
  if (!(await useUserStore().ensureAuthorised(allianceType ?? ''))) return
  const createLink = () => convertMaterialGoods({ allianceType, originGoodsId }).then(commandOrLink, () => '')
  const ownLink = await whileLoading(createLink, '请求中...')
  if (ownLink || link) await copyMomentText(`${text}\n${ownLink || link}`)
  else toast('暂无链接')
}

export const postMoment = ({
  content = '',
  images,
  comment,
  allianceType,
  originGoodsId,
}: MomentPreviewItem): Promise<void> =>
  postToMoments(() => ({
    content: [content],
    imgList: images ?? [],
    goods: originGoodsId ? [{ allianceType, originGoodsId }] : [],
    commentList: comment ? [comment] : [],
  }))
