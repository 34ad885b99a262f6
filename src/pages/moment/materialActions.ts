import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import { cleanMaterialText } from '@/base/materialText'
import { fillTemplate, PlainText } from '@/base/text'
import { copyForWechat, copyWithLink } from '@/common/clipboard/copyText'
import { openGoods } from '@/common/jumps/openGoods'
import {
  commandOrLink,
  convertMaterialGoods,
  postToMoments,
  saveMaterialPictures,
  saveMaterialVideo,
  warnIfStillPosting,
} from '@/common/materials'
import { customCopywriting } from '@/common/materials/customCopywriting'
import type { QuickOrderPayload } from '@/common/service/cloudPosting'
import { inviteCodeOf } from '@/common/service/login'
import { whileLoading } from '@/common/taps/whileLoading'
import { ask, nav, toast } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { goodsOf, hasGoods } from './materialGoods'
import type { MaterialItem } from './momentRequests'

const nothingToCopy = '暂无内容可复制'
const openWechat = '复制成功，是否打开微信'

/** Removes the dot at the start of a comment. Authors add it because WeChat would drop the empty line that follows. */
export const commentOf = ({ shareComment }: MaterialItem): string => (shareComment ?? '').replace(/^\./, '')

/**
 * Whether the user is signed in and has authorised the platform of the goods, if there are any. If not,
 * the page for that opens.
 */
function ensureCanConvert(item: MaterialItem): Promise<boolean> {
  const platform = hasGoods(item) ? item.platformType : undefined
  return useUserStore().ensureAuthorised(platform ?? '')
}

/**
 * Adds the user's own link to the goods below the text. Resolves with an empty text if the platform returns no link.
 */
async function withLink(text: string, item: MaterialItem): Promise<string> {
  if (!hasGoods(item)) return text
  const converted = await whileLoading(() => convertMaterialGoods(goodsOf(item)), '请求中...')
  const link = commandOrLink(converted)
  if (!link) return ''
  return text ? `${text}\n${link}` : link
}

/** `hasLinks`: the texts of the material already contain their links. */
export async function copyMaterialText(item: MaterialItem, hasLinks: boolean): Promise<void> {
  const { content, shareContent } = item
  if (!shareContent) return toast(nothingToCopy)
  let text: string
  if (hasLinks) text = cleanMaterialText(shareContent.replaceAll('<br>', '\n'))
  else if (await ensureCanConvert(item)) text = await withLink(cleanMaterialText(content || shareContent), item)
  else return
  await copyWithLink(text, '已复制到剪切板')
}

export async function copyComment(item: MaterialItem, hasLinks: boolean): Promise<void> {
  const { shareComment, downloadLink } = item
  if (!(await ensureCanConvert(item))) return
  if (!shareComment) return toast(nothingToCopy)
  if (hasLinks && !downloadLink && shareComment.includes('#下载地址#')) return toast('暂无链接')
  let text: string
  if (hasLinks) {
    const values = { 邀请码: inviteCodeOf(useUserStore().userInfo), 下载地址: downloadLink }
    text = cleanMaterialText(fillTemplate(shareComment, values, ['#', '#']))
  } else text = await withLink(cleanMaterialText(shareComment), item)
  if (text) await copyForWechat(text, openWechat)
  else toast('暂无链接')
}

export async function saveMaterial({ mode, video, images }: MaterialItem): Promise<void> {
  if (mode === 1 && video) await saveMaterialVideo(video)
  else await saveMaterialPictures(images ?? [], '暂无素材')
}

export function openMaterialGoods(item: MaterialItem): void {
  if (useUserStore().isLogin) openGoods(goodsOf(item))
  else void nav.pushOnce('/pages/login/index')
}

/**
 * Operators can write the comments for these platforms. For the others, the hosted WeChat converts the links itself.
 */
const supportsCustomCopywriting = (platform = ''): boolean =>
  ['TAOBAO', 'TIANMAO', 'TB_LIVE', 'JD', 'PDD'].includes(platform)

/** A failed conversion doesn't stop the posting. It then names the goods, and the hosted WeChat converts them. */
async function convertForQuickOrder(goods: GoodsItem): Promise<LinkConversionResult> {
  try {
    return await convertMaterialGoods(goods)
  } catch (error) {
    console.debug('素材圈转链失败:', error)
    return {}
  }
}

/** The posting for a material. Its comment is the one that operators wrote, or otherwise the material's own. */
export async function quickOrderOf(item: MaterialItem): Promise<QuickOrderPayload> {
  const { content, images, platformType: allianceType } = item
  const isCustom = supportsCustomCopywriting(allianceType)
  const goods = goodsOf(item)
  const link = isCustom && hasGoods(item) ? await convertForQuickOrder(goods) : {}
  const customComment = isCustom ? await customCopywriting('materialShare', goods, link) : ''
  const ownLink = customComment ? commandOrLink(link) : ''
  const text = content && ownLink ? `${content}\n${ownLink}` : content
  const comment = customComment ? new PlainText(customComment) : commentOf(item)
  return {
    content: text ? [text] : [],
    imgList: images ?? [],
    goods: ownLink ? [] : [{ allianceType, originGoodsId: goods.originGoodsId }],
    commentList: comment ? [comment] : [],
  }
}

/** The hosted WeChat only posts texts and pictures, so this asks the user whether to post without the video. */
async function confirmWithoutVideo({ mode, video, content, images }: MaterialItem): Promise<boolean> {
  const hasVideo = mode === 1 && video
  const hasMore = content || images?.length
  if (!hasVideo || !hasMore) return true
  return ask({
    title: '提示',
    content: '视频不会一起发送，可先保存视频再手动发圈',
    confirmText: '继续发送',
    cancelText: '取消',
  })
}

export async function postMaterialToMoments(item: MaterialItem): Promise<void> {
  if (!useUserStore().isLogin) await nav.pushOnce('/pages/login/index')
  else if (!warnIfStillPosting() && (await confirmWithoutVideo(item))) await postToMoments(() => quickOrderOf(item))
}
