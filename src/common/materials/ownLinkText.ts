import { htmlToPlainText } from '@/base/text'
import { copyTyped } from '@/common/clipboard/copyText'
import { openPlatformAuth } from '@/common/popups'
import { failureOf } from '@/common/service/client'
import { type CreateConversionLinkReply, createConversionLink } from '@/common/service/convertLink'
import { showLoading, toast } from '@/router'

/** What others wrote to promote goods. */
export interface PromotionText {
  /** The link that the text carries. */
  goodsLink?: string
  /** May hold markup. */
  promotionMsg?: string
}

/**
 * How a text names goods where it doesn't hold the link as such: by an address, which goes on in Chinese or ends with a sentence, or by
 * a command between signs or between slashes. Between two such signs may also stand words: "￥399，到手￥284".
 */
const materialLinkPatterns = [
  /(?:https?:\/\/|www\.)(?:[\w.~:/?#[\]@!$&'()*+,;=%-]*[\w~/#@$&*+=%-])?/i,
  /[￥€₳₴¢$][a-z\d]{5,}[￥€₳₴¢$]/i,
  /\/[a-z\d]+\s+[a-z\d]+\//i,
]

/** The text with the user's own link in place of the one that it carries, or below it. */
export function withOwnLink(text: string, goodsLink: string, ownLink = ''): string {
  if (!ownLink || !text) return text || ownLink
  // by a function: commands hold "$", which would have a meaning in a text
  if (text.includes(goodsLink)) return text.replaceAll(goodsLink, () => ownLink)
  const pattern = materialLinkPatterns.find((each) => each.test(text))
  return pattern ? text.replace(pattern, () => ownLink) : `${text}\n${ownLink}`
}

/** What the gateway makes of the links in a text. Nothing after a failure, of which the user has been told. */
export async function convertLinksIn(originalText: string): Promise<CreateConversionLinkReply | undefined> {
  const loading = showLoading('加载中...')
  try {
    return (await loading.until(createConversionLink({ originalText }))).data ?? {}
  } catch (reason) {
    const { code } = failureOf(reason)
    // Of any other failure the request client has told.
    if (!loading.left && (!code || Number(code) === 2098)) toast('转链失败，请检查网络后重试')
  } finally {
    loading.hide()
  }
}

/**
 * The text, without its markup, with the user's own link. Nothing where that can't be had: he has been told why, or asked to authorise
 * the platform.
 */
export async function convertMaterialText({ goodsLink, promotionMsg }: PromotionText): Promise<string | undefined> {
  if (!goodsLink) return void toast('暂无商品链接')
  const reply = await convertLinksIn(goodsLink)
  if (!reply) return
  const [unauthorised] = reply.authInfo ?? []
  if (unauthorised) return void openPlatformAuth(unauthorised)
  // Where nothing was converted and nothing has failed, the link is good as it is.
  if (!reply.successCount && Number(reply.failCount) > 0) return void toast('转链失败', { image: '/static/images/icon/zl_f.png' })
  if (!reply.textUrl) return void toast('暂无链接')
  return withOwnLink(htmlToPlainText(promotionMsg), goodsLink, reply.textUrl)
}

/** Copies the text with the user's own link. Answers whether that was copied. */
export async function copyConvertedMaterial(material: PromotionText): Promise<boolean> {
  const text = await convertMaterialText(material)
  return text !== undefined && copyTyped(text)
}
