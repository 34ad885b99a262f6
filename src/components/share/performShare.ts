import { htmlToPlainText } from '@/base/text'
import { batchSaveMediaToAlbum } from '@/common/phone/album'
import { isAppInstalled } from '@/platform/apps'
import { writeClipboard } from '@/platform/clipboard'
import { shareToQq } from '@/platform/qq'
import { shareBySystem, shareImagesTo } from '@/platform/share'
import { isAndroid, isIos } from '@/platform/system'
import { findWechat, type WechatShare } from '@/platform/wechat'
import { showLoading, toast } from '@/router'
import { compressThumb, keepShareImage, localShareImage, prepareShareImages } from './shareImages'
import type { ShareInfo, ShareTargetItem, ShareType } from './targets'

export interface ShareOrder {
  target: ShareTargetItem['type']
  type: ShareType
  info: ShareInfo
  /** Copies the title when pictures go to the moments; else the page has copied the `copyText`, if there is one. */
  isCopy: boolean
  /** The moment tab's posts: pictures always go through the album, a web page goes to other apps as its link alone. */
  isMoment: boolean
}

/**
 * 'failed': the user knows why. 'stopped': so, too, and the page hears nothing. An object: the pictures lie in the album, and the
 * user posts them himself; `isCopied`: with a text from the clipboard.
 */
export type ShareOutcome = 'done' | 'saved' | 'failed' | 'stopped' | { isCopied: boolean }

/** Thrown where the user has been told already why nothing is shared. */
const told = Symbol('told')

const isWechatInstalled = (): Promise<boolean> => isAppInstalled('com.tencent.mm')
const isQQInstalled = (): Promise<boolean> => isAppInstalled('com.tencent.mobileqq')

/** What to tell a user whose phone lacks the app that this target needs. */
export async function missingAppHint(target: ShareTargetItem['type']): Promise<string | undefined> {
  if ((target === 'wx' || target === 'pyq') && !(await isWechatInstalled())) return '请先安装微信'
  if (target === 'qq' && !(await isQQInstalled())) return '请先安装QQ'
}

async function shareToWechat(options: WechatShare): Promise<void> {
  const wechat = await findWechat()
  if (!wechat) throw new Error('There is no WeChat service')
  await wechat.share(options)
}

const picturesOf = ({ images, imageUrl }: ShareInfo): string[] => (images ?? [imageUrl ?? '']).filter(Boolean)

/** Several pictures fit through neither SDK. */
const sendPictures = (app: 'wechat' | 'qq', files: string[]): Promise<void> =>
  isAndroid() ? shareImagesTo(app, files) : shareBySystem({ files })

async function savedPictures(info: ShareInfo): Promise<string[]> {
  const files = await prepareShareImages(picturesOf(info))
  if (!files) throw told
  return files
}

async function shareImageToWechat(image: string): Promise<void> {
  const media = await localShareImage(image).catch(() => {
    toast('图片准备失败')
    throw told
  })
  await shareToWechat({ scene: 'WXSceneSession', type: 2, media })
}

async function sharePicturesToChat({ info, isMoment }: ShareOrder): Promise<void> {
  const pictures = picturesOf(info)
  // As it was typed. Without it the pictures go all the same.
  if (info.copyText && !isMoment) await writeClipboard(info.copyText).catch(() => {})
  const [only] = pictures
  if (isIos() && only && pictures.length === 1 && !info.copyText && !isMoment) return shareImageToWechat(only)
  await sendPictures('wechat', await savedPictures(info))
}

async function preparePost({ info, isCopy, isMoment }: ShareOrder): Promise<ShareOutcome> {
  await savedPictures(info)
  if (!isCopy && !isMoment) return { isCopied: Boolean(info.copyText) }
  if (!info.title) return { isCopied: false }
  // Not by copyText, which would hide the toast that counts the failed pictures.
  return writeClipboard(info.title).then(
    () => ({ isCopied: true }),
    () => ({ isCopied: false }),
  )
}

async function shareWithWechat(order: ShareOrder): Promise<ShareOutcome> {
  const { target, type, info } = order
  const { title = '', summary = '', href = '', linkImage, videoUrl = '' } = info
  const scene = target === 'wx' ? 'WXSceneSession' : 'WXSceneTimeline'
  if (type === 0) await shareToWechat({ scene, type, title, summary, href, thumb: await compressThumb(linkImage) })
  else if (type === 1) await shareToWechat({ scene, type, summary })
  else if (type === 4) await shareToWechat({ scene, type, title, summary, thumb: await compressThumb(linkImage), media: videoUrl })
  else if (target === 'pyq') return preparePost(order)
  else await sharePicturesToChat(order)
  return 'done'
}

async function shareWithQq({ type, info, isMoment }: ShareOrder): Promise<ShareOutcome> {
  const { title = '', summary = '', href = '', videoUrl = '' } = info
  if (type === 0) await (isIos() ? shareBySystem({ title, text: summary, href }) : shareToQq({ title, summary, href }))
  else if (type === 1) await shareToQq({ title, summary })
  else if (type === 4) {
    const text = `${summary}\n${videoUrl}`
    if (!isMoment) await shareBySystem({ text, href: videoUrl })
    else await (isIos() ? shareBySystem({ text }) : shareToQq({ title, summary: text, href: videoUrl }))
  } else await sendPictures('qq', await savedPictures(info))
  return 'done'
}

async function shareWithOthers({ type, info, isMoment }: ShareOrder): Promise<ShareOutcome> {
  const { summary = '', href = '', imageUrl, videoUrl = '' } = info
  if (type === 0) await shareBySystem(isMoment ? { text: href } : { text: summary, href })
  else if (type === 1) await shareBySystem({ text: summary })
  else if (type === 4) await shareBySystem({ text: `${summary}\n${videoUrl}` })
  else {
    const pictures = imageUrl ? [imageUrl] : picturesOf(info)
    // What the app made itself already lies on the phone.
    const files = await Promise.all(pictures.map((picture) => (picture.startsWith('file:') ? picture : keepShareImage(picture))))
    const found = files.filter((file) => file !== null)
    if (!found.length) {
      toast('图片下载失败')
      return 'stopped'
    }
    await shareBySystem({ files: found })
  }
  return 'done'
}

async function saveToAlbum(pictures: string[], whenNone = '图片准备失败'): Promise<ShareOutcome> {
  if (!pictures.length) {
    toast(whenNone)
    return 'failed'
  }
  const loading = showLoading('保存中')
  try {
    const { successCount, failCount } = await loading.until(batchSaveMediaToAlbum(pictures))
    toast(failCount ? `保存完成，成功${successCount}张，失败${failCount}张` : '已保存到相册')
    return 'saved'
  } catch {
    // Nothing was saved, and the user has been told; or he went back.
    return 'failed'
  } finally {
    loading.hide()
  }
}

/** Hands the content over. Never fails: the user is told of a failure here. */
export async function performShare(given: ShareOrder): Promise<ShareOutcome> {
  const { target } = given
  const info = { ...given.info, title: htmlToPlainText(given.info.title), summary: htmlToPlainText(given.info.summary) }
  const order = { ...given, info }
  try {
    if (target === 'wx' || target === 'pyq') return await shareWithWechat(order)
    if (target === 'qq') return await shareWithQq(order)
    if (target === 'more') return await shareWithOthers(order)
    if (target === 'xc') return await saveToAlbum(info.imageUrl ? [info.imageUrl] : picturesOf(info))
    if (target === 'plbc') return await saveToAlbum((info.images ?? []).filter(Boolean), '暂无图片')
  } catch (error) {
    if (error !== told) {
      console.warn('Not shared:', error)
      toast('分享失败')
    }
    return 'failed'
  }
  // The page carries it out.
  return 'done'
}
