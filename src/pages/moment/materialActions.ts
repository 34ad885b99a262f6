import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import { cleanMaterialText } from '@/base/materialText'
import { fillTemplate, PlainText } from '@/base/text'
import { copyForWechat } from '@/common/clipboard/copyForWechat'
import { copyWithLink } from '@/common/clipboard/copyText'
import { openGoods } from '@/common/jumps/openGoods'
import {
  commandOrLink,
  convertMaterialGoods,
  postToMoments,
  saveMaterialPictures,
  saveMaterialVideo,
  waitsForPosting,
} from '@/common/materials'
import { customCopywriting } from '@/common/materials/customCopywriting'
import type { QuickOrderPayload } from '@/common/service/cloudPosting'
import { whileLoading } from '@/common/taps/whileLoading'
import { ask, toast } from '@/router'
import { pushOnce } from '@/router/pushOnce'
import { useUserStore } from '@/store/modules/user'
import { goodsOf, hasGoods } from './materialGoods'
import type { MaterialItem } from './momentRequests'

const nothingToCopy = '暂无内容可复制'
const openWechat = '复制成功，是否打开微信'

/** Authors begin a comment with a point where WeChat would drop the empty line that follows. */
export const commentOf = ({ shareComment }: MaterialItem): string => (shareComment ?? '').replace(/^\./, '')

/** Signed in, and allowed to convert the goods, if there are any. When not, the page for that has opened. */
const mayConvert = (item: MaterialItem): Promise<boolean> => useUserStore().isAuthorised((hasGoods(item) && item.platformType) || '')

/** The text, and below it the user's own link to the goods. Empty where the platform gives none. */
async function withLink(text: string, item: MaterialItem): Promise<string> {
  if (!hasGoods(item)) return text
  const link = commandOrLink(await whileLoading(() => convertMaterialGoods(goodsOf(item)), '请求中...'))
  return link && [text, link].filter(Boolean).join('\n')
}

/** `isReady`: the material comes with its links. */
export async function copyMaterialText(item: MaterialItem, isReady: boolean): Promise<void> {
  const { content, shareContent } = item
  if (!shareContent) return toast(nothingToCopy)
  let text: string
  if (isReady) text = cleanMaterialText(shareContent.replaceAll('<br>', '\n'))
  else if (await mayConvert(item)) text = await withLink(cleanMaterialText(content || shareContent), item)
  else return
  await copyWithLink(text, '已复制到剪切板')
}

export async function copyComment(item: MaterialItem, isReady: boolean): Promise<void> {
  const { shareComment, downloadLink } = item
  if (!(await mayConvert(item))) return
  if (!shareComment) return toast(nothingToCopy)
  if (isReady && !downloadLink && shareComment.includes('#下载地址#')) return toast('暂无链接')
  const { customInviteCode, inviteCode } = useUserStore().userInfo
  const text = isReady
    ? cleanMaterialText(fillTemplate(shareComment, { 邀请码: customInviteCode || inviteCode, 下载地址: downloadLink }, ['#', '#']))
    : await withLink(cleanMaterialText(shareComment), item)
  if (text) await copyForWechat(text, openWechat)
  else toast('暂无链接')
}

export async function saveMaterial({ mode, video, images }: MaterialItem): Promise<void> {
  if (mode === 1 && video) await saveMaterialVideo(video)
  else await saveMaterialPictures(images ?? [], '暂无素材')
}

export function openMaterialGoods(item: MaterialItem): void {
  if (useUserStore().isLogin) openGoods(goodsOf(item))
  else void pushOnce('/pages/login/index')
}

/** The platforms whose comments the operators write: the hosted WeChat converts the links of the others by itself. */
const supportsCustomCopywriting = (platform = ''): boolean => ['TAOBAO', 'TIANMAO', 'TB_LIVE', 'JD', 'PDD'].includes(platform)

/** Without a link of his own the posting goes on: it then names the goods, and the hosted WeChat converts them. */
async function convertForQuickOrder(goods: GoodsItem): Promise<LinkConversionResult> {
  try {
    return await convertMaterialGoods(goods)
  } catch (failure) {
    console.debug('素材圈转链失败:', failure)
    return {}
  }
}

/** What is posted for a material: with the operators' comment where they wrote one, else with its own. */
export async function quickOrderOf(item: MaterialItem): Promise<QuickOrderPayload> {
  const { content, images, platformType: allianceType } = item
  const isCustom = supportsCustomCopywriting(allianceType)
  const goods = goodsOf(item)
  const link = isCustom && hasGoods(item) ? await convertForQuickOrder(goods) : {}
  const customComment = isCustom && (await customCopywriting('materialShare', goods, link))
  const ownLink = customComment && commandOrLink(link)
  const comment = customComment ? new PlainText(customComment) : commentOf(item)
  return {
    content: content ? [ownLink ? `${content}\n${ownLink}` : content] : [],
    imgList: images ?? [],
    goods: ownLink ? [] : [{ allianceType, originGoodsId: goods.originGoodsId }],
    commentList: comment ? [comment] : [],
  }
}

/** The hosted WeChat posts texts and pictures only. */
async function goesWithoutVideo({ mode, video, content, images }: MaterialItem): Promise<boolean> {
  if (mode !== 1 || !video || !(content || images?.length)) return true
  return ask({ title: '提示', content: '视频不会一起发送，可先保存视频再手动发圈', confirmText: '继续发送', cancelText: '取消' })
}

export async function postMaterialToMoments(item: MaterialItem): Promise<void> {
  if (!useUserStore().isLogin) await pushOnce('/pages/login/index')
  else if (!waitsForPosting() && (await goesWithoutVideo(item))) await postToMoments(() => quickOrderOf(item))
}
