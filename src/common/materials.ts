import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import { toast } from '@/router'
import { ensureCloudBillingOnline } from './cloudBillingOnline'
import { saveMediaToAlbum, saveVideoToAlbum } from './phone/album'
import { type QuickOrderPayload, quickOrder } from './service/cloudPosting'
import { paramTypes, platformLinkConversion } from './service/convertLink'
import { whileLoading } from './whileLoading'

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

/** The user's own link to goods of which a material tells no more than the id. Rejects when there is none. */
export async function convertMaterialGoods({ allianceType, originGoodsId = '' }: GoodsItem): Promise<LinkConversionResult> {
  const { data } = await platformLinkConversion({ allianceType: allianceType!, param: originGoodsId, paramType: paramTypes.goods })
  return data ?? {}
}

/** What is copied of the user's own link: the command that the platform's app recognises, else the address. Empty without either. */
export const commandOrLink = ({ convertedCode, convertedUrl }: LinkConversionResult): string => convertedCode || convertedUrl || ''

/**
 * Sends something through the hosted WeChat. Fails when it isn't sent. Ask `ensureCloudBillingOnline` first. It ends with the answer,
 * also when the user has gone back before: until then he can't send the same again.
 */
export async function sendThroughWechat(send: () => Promise<unknown>): Promise<void> {
  let sent: Promise<unknown> | undefined
  const sendOnce = () => {
    sent = send()
    return sent
  }
  try {
    await whileLoading(sendOnce, '请求中...')
    toast('发送成功')
  } finally {
    await sent?.catch(() => {})
  }
}

let isPosting = false

/** A tap while another posting is under way does nothing, also on another page. */
export async function postOnce(post: () => Promise<void>): Promise<void> {
  if (isPosting) return
  isPosting = true
  try {
    await post()
  } finally {
    isPosting = false
  }
}

/** Posts to the moments of the user's hosted WeChat, or asks him to log that in. */
export const postToMoments = (preparePosting: () => QuickOrderPayload | Promise<QuickOrderPayload>): Promise<void> =>
  postOnce(async () => {
    if (await ensureCloudBillingOnline('提示')) await sendThroughWechat(async () => quickOrder(await preparePosting()))
  })
