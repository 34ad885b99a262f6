import { htmlToPlainText } from '@/base/text'
import { copyVerbatim } from '@/common/clipboard/copyText'
import { failureOf, isAuthorisationRefused } from '@/common/service/client'
import { type CreateConversionLinkReply, createConversionLink } from '@/common/service/convertLink'
import { openPlatformAuth } from '@/common/user/openPlatformAuth'
import { showLoading, toast } from '@/router'

/** A text by someone else that promotes goods. */
export interface PromotionText {
  /** The link to the goods, which the text usually contains. */
  goodsLink?: string
  /** May contain markup. */
  promotionMsg?: string
}

/**
 * Finds the link in a text that doesn't contain `goodsLink` itself: a URL, without the Chinese text or the full stop
 * that follows it, or a command between currency signs or slashes. Other text can also be between two currency
 * signs: "￥399，到手￥284".
 */
const materialLinkPatterns = [
  /(?:https?:\/\/|www\.)(?:[\w.~:/?#[\]@!$&'()*+,;=%-]*[\w~/#@$&*+=%-])?/i,
  /[￥€₳₴¢$][a-z\d]{5,}[￥€₳₴¢$]/i,
  /\/[a-z\d]+\s+[a-z\d]+\//i,
]

/**
 * Returns the text with the user's own link in place of the one that it contains. If it contains none,
 * the link is added below.
 */
export function withOwnLink(text: string, goodsLink: string, ownLink = ''): string {
  if (!ownLink || !text) return text || ownLink
  // A function, because commands contain "$", which has a special meaning in a replacement text.
  if (text.includes(goodsLink)) return text.replaceAll(goodsLink, () => ownLink)
  const pattern = materialLinkPatterns.find((each) => each.test(text))
  return pattern ? text.replace(pattern, () => ownLink) : `${text}\n${ownLink}`
}

/** Converts the links in a text into the user's own. If that fails, it shows a toast and resolves with undefined. */
export async function convertLinksIn(originalText: string): Promise<CreateConversionLinkReply | undefined> {
  const loading = showLoading('加载中...')
  try {
    return (await loading.until(createConversionLink({ originalText }))).data ?? {}
  } catch (reason) {
    // The request client shows a toast for all other failures.
    if (!loading.left && (!failureOf(reason).code || isAuthorisationRefused(reason)))
      toast('转链失败，请检查网络后重试')
  } finally {
    loading.hide()
  }
}

/**
 * Returns the text without its markup and with the user's own link. Undefined if there is no such link: then a toast
 * shows why, or the page to authorise the platform opens.
 */
export async function convertMaterialText({ goodsLink, promotionMsg }: PromotionText): Promise<string | undefined> {
  if (!goodsLink) {
    toast('暂无商品链接')
    return
  }
  const reply = await convertLinksIn(goodsLink)
  if (!reply) return
  const [unauthorised] = reply.authInfo ?? []
  // If nothing was converted and nothing has failed, the link can be used as it is.
  const hasFailed = !reply.successCount && Number(reply.failCount) > 0
  if (unauthorised) void openPlatformAuth(unauthorised)
  else if (hasFailed) toast('转链失败', { image: '/static/images/icon/zl_f.png' })
  else if (!reply.textUrl) toast('暂无链接')
  else return withOwnLink(htmlToPlainText(promotionMsg), goodsLink, reply.textUrl)
}

/** Copies the text with the user's own link. Resolves with whether it was copied. */
export async function copyConvertedMaterial(material: PromotionText): Promise<boolean> {
  const text = await convertMaterialText(material)
  return text !== undefined && copyVerbatim(text)
}
