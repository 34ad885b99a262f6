import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import { rememberUser } from '@/base/rememberUser'
import { htmlToPlainText } from '@/base/text'
import { ensureCloudBillingOnline } from '@/common/cloudDevice/cloudBillingOnline'
import { saveMediaToAlbum, saveVideoToAlbum } from '@/common/phone/album'
import { refusalOf } from '@/common/service/client'
import { type QuickOrderPayload, quickOrder } from '@/common/service/cloudPosting'
import { paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import { whileLoading } from '@/common/taps/whileLoading'
import { toast } from '@/router'

/** Resolves with the number of files that couldn't be saved. */
export async function saveAll(saves: () => Promise<void>[]): Promise<number> {
  const results = await whileLoading(() => Promise.allSettled(saves()), '保存中...')
  return results.filter(({ status }) => status === 'rejected').length
}

/** Saves the pictures of a material to the album, and shows how many of them couldn't be saved. */
export async function saveMaterialPictures(urls: readonly string[], whenNone = '暂无图片'): Promise<void> {
  if (!urls.length) return toast(whenNone)
  const failures = await saveAll(() => urls.map((url) => saveMediaToAlbum(url, false)))
  toast(failures ? `${failures}张保存失败` : '保存成功')
}

export async function saveMaterialVideo(url: string): Promise<void> {
  const failures = await saveAll(() => [saveVideoToAlbum(url, false)])
  toast(failures ? '保存失败' : '保存成功')
}

/**
 * Requests the user's own link to goods of which a material only has the id. Rejects if the request is refused. The
 * platform may return no link.
 */
export async function convertMaterialGoods({
  allianceType,
  originGoodsId = '',
}: GoodsItem): Promise<LinkConversionResult> {
  const { data } = await platformLinkConversion({
    allianceType: allianceType!,
    param: originGoodsId,
    paramType: paramTypes.goods,
  })
  return data ?? {}
}

/**
 * The text to copy for a converted link: the command that the platform's app recognises, or else the URL.
 * Empty if there is neither.
 */
export const commandOrLink = ({ convertedCode, convertedUrl }: LinkConversionResult): string =>
  convertedCode || convertedUrl || ''

let isPreparing = false
/** A posting has been sent and has no response yet. The user may already have left the page. */
let isUnanswered = false

/**
 * Returns whether the user's last posting is still being sent, no matter on which page they started
 * it. Shows a toast if so.
 */
export function warnIfStillPosting(): boolean {
  const isWaiting = isPreparing || isUnanswered
  if (isWaiting) toast('上一条还在发送')
  return isWaiting
}

/**
 * Runs `post`, unless another posting is still being sent, possibly from another page:
 * `await postOnce(async () => { if (await ensureCloudBillingOnline()) await sendThroughWechat(() => …) })`.
 */
export async function postOnce(post: () => Promise<void>): Promise<void> {
  if (warnIfStillPosting()) return
  isPreparing = true
  try {
    await post()
  } finally {
    isPreparing = false
  }
}

/**
 * Sends something through the hosted WeChat. Call `ensureCloudBillingOnline` first, and this inside `postOnce` once
 * everything is ready: going back no longer stops it. A toast shows the outcome on whichever page the user is then.
 * Rejects if nothing was sent, or if that is unknown.
 */
export async function sendThroughWechat(send: () => Promise<unknown>): Promise<void> {
  isUnanswered = true
  const isSameUser = rememberUser()
  const response = send().finally(() => {
    isUnanswered = false
  })
  response.then(
    () => toast('发送成功'),
    (reason) => {
      // The request itself shows a toast for a refusal. After a lost response the posting may have been sent, and a
      // retry could post it twice.
      if (!refusalOf(reason) && isSameUser()) toast('可能已经发送，请先到微信查看')
    },
  )
  await whileLoading(() => response, '请求中...')
}

/**
 * Posts to the moments of the user's hosted WeChat, or asks the user to log it in. Nothing is posted if the user goes
 * back while the posting is being prepared.
 */
export const postToMoments = (preparePosting: () => QuickOrderPayload | Promise<QuickOrderPayload>): Promise<void> =>
  postOnce(async () => {
    if (!(await ensureCloudBillingOnline('提示'))) return
    const posting = await whileLoading(async () => preparePosting(), '请求中...')
    const hasText = posting.content.some((entry) => typeof entry !== 'string' || htmlToPlainText(entry))
    if (hasText || posting.imgList.length) await sendThroughWechat(() => quickOrder(posting))
    else toast('暂无素材')
  })
