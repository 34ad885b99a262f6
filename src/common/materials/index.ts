import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import { sameUser } from '@/base/sameUser'
import { htmlToPlainText } from '@/base/text'
import { ensureCloudBillingOnline } from '@/common/cloudDevice/cloudBillingOnline'
import { saveMediaToAlbum, saveVideoToAlbum } from '@/common/phone/album'
import { refusalOf } from '@/common/service/client'
import { type QuickOrderPayload, quickOrder } from '@/common/service/cloudPosting'
import { paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import { whileLoading } from '@/common/taps/whileLoading'
import { toast } from '@/router'

/** Answers how many couldn't be saved. */
export async function saveAll(saves: () => Promise<void>[]): Promise<number> {
  const results = await whileLoading(() => Promise.allSettled(saves()), '保存中...')
  return results.filter(({ status }) => status === 'rejected').length
}

/** Saves the pictures of a material to the album, and says how many of them couldn't be saved. */
export async function saveMaterialPictures(urls: readonly string[], whenNone = '暂无图片'): Promise<void> {
  if (!urls.length) return toast(whenNone)
  const failures = await saveAll(() => urls.map((url) => saveMediaToAlbum(url, false)))
  toast(failures ? `${failures}张保存失败` : '保存成功')
}

export async function saveMaterialVideo(url: string): Promise<void> {
  const failures = await saveAll(() => [saveVideoToAlbum(url, false)])
  toast(failures ? '保存失败' : '保存成功')
}

/** The user's own link to goods of which a material tells no more than the id. Rejects when it is refused; the platform may give none. */
export async function convertMaterialGoods({ allianceType, originGoodsId = '' }: GoodsItem): Promise<LinkConversionResult> {
  const { data } = await platformLinkConversion({ allianceType: allianceType!, param: originGoodsId, paramType: paramTypes.goods })
  return data ?? {}
}

/** What is copied of the user's own link: the command that the platform's app recognises, else the address. Empty without either. */
export const commandOrLink = ({ convertedCode, convertedUrl }: LinkConversionResult): string => convertedCode || convertedUrl || ''

let isPreparing = false
/** Sent, and not yet answered: the user may have gone back before. */
let isUnanswered = false

/** Tells him so while his last posting is still on its way, wherever he has begun it. */
export function waitsForPosting(): boolean {
  const isWaiting = isPreparing || isUnanswered
  if (isWaiting) toast('上一条还在发送')
  return isWaiting
}

/**
 * One posting at a time, also from another page:
 * `await postOnce(async () => { if (await ensureCloudBillingOnline()) await sendThroughWechat(() => …) })`.
 */
export async function postOnce(post: () => Promise<void>): Promise<void> {
  if (waitsForPosting()) return
  isPreparing = true
  try {
    await post()
  } finally {
    isPreparing = false
  }
}

/**
 * Sends something through the hosted WeChat; to be called inside `postOnce`, when all is ready: the back press no longer stops it. He
 * hears of the outcome wherever he is by then. Fails when it isn't sent, or when nobody knows. Ask `ensureCloudBillingOnline` first.
 */
export async function sendThroughWechat(send: () => Promise<unknown>): Promise<void> {
  isUnanswered = true
  const isHere = sameUser()
  const answer = send().finally(() => {
    isUnanswered = false
  })
  answer.then(
    () => toast('发送成功'),
    // Of a refusal the request has told. A second try could post it twice.
    (reason) => refusalOf(reason) || !isHere() || toast('可能已经发送，请先到微信查看'),
  )
  await whileLoading(() => answer, '请求中...')
}

/**
 * Posts to the moments of the user's hosted WeChat, or asks him to log that in. Whoever goes back while the posting is being prepared
 * posts nothing.
 */
export const postToMoments = (preparePosting: () => QuickOrderPayload | Promise<QuickOrderPayload>): Promise<void> =>
  postOnce(async () => {
    if (!(await ensureCloudBillingOnline('提示'))) return
    const posting = await whileLoading(async () => preparePosting(), '请求中...')
    const hasText = posting.content.some((entry) => typeof entry !== 'string' || htmlToPlainText(entry))
    if (hasText || posting.imgList.length) await sendThroughWechat(() => quickOrder(posting))
    else toast('暂无素材')
  })
