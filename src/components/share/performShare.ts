import { CancelledError, HandledError } from '@/base/handledError'
import { htmlToPlainText } from '@/base/text'
import { batchSaveMediaToAlbum } from '@/common/phone/album'
import { whileLoading } from '@/common/taps/whileLoading'
import { isAppInstalled } from '@/platform/apps'
import { writeClipboard } from '@/platform/clipboard'
import { shareToQq } from '@/platform/qq'
import { shareBySystem, shareImagesTo } from '@/platform/share'
import { isAndroid, isIos } from '@/platform/system'
import { findWechat, type WechatShare } from '@/platform/wechat'
import { nav, showLoading, toast } from '@/router'
import { compressThumb, localShareImage, prepareShareImages, saveShareImage } from './shareImages'
import { type ShareInfo, type ShareTargetItem, type ShareType, shareTypes } from './targets'

export interface ShareRequest {
  target: ShareTargetItem['type']
  type: ShareType
  info: ShareInfo
  /**
   * Copies the title when pictures are shared to WeChat Moments. If false, the page has already copied its
   * `copyText`, if there is one.
   */
  isCopy: boolean
  /**
   * For posts of the app's moment tab: pictures are always saved to the album first, and other apps only
   * get the link of a web page.
   */
  isMoment: boolean
}

/**
 * 'failed': the user has seen the reason. 'stopped': the same, but the panel emits no event. An object: the pictures
 * are in the album, and users post them themselves. `isCopied` says whether a text for the post is in the clipboard.
 */
export type ShareOutcome = 'done' | 'saved' | 'failed' | 'stopped' | { isCopied: boolean }

/**
 * Shows a loading overlay while pictures are downloaded for sharing. If the user presses back or another page opens,
 * nothing is shared. Pictures on the phone need no overlay, because they are ready in an instant.
 */
async function whilePreparing<T>(pictures: string[], work: () => Promise<T>): Promise<T> {
  if (!pictures.some((picture) => picture.startsWith('http'))) return work()
  const page = nav.topKey()
  const result = await whileLoading(work, '准备中...')
  if (nav.topKey() !== page) throw new CancelledError('Another page has opened')
  return result
}

/** Web pages and the gateway send null if there is no picture. */
const thumbOf = async ({ linkImage }: ShareInfo): Promise<string | undefined> =>
  linkImage ? whilePreparing([linkImage], () => compressThumb(linkImage)) : undefined

const isWechatInstalled = (): Promise<boolean> => isAppInstalled('com.tencent.mm')
const isQQInstalled = (): Promise<boolean> => isAppInstalled('com.tencent.mobileqq')

/** Resolves with a message for the user if the app that this target needs isn't installed. */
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

/** Shares pictures through the system, because neither the SDK of WeChat nor that of QQ accepts several pictures. */
const sendPictures = (app: 'wechat' | 'qq', files: string[]): Promise<void> =>
  isAndroid() ? shareImagesTo(app, files) : shareBySystem({ files })

async function savePictures(info: ShareInfo): Promise<string[]> {
  const files = await prepareShareImages(picturesOf(info))
  if (!files) throw new HandledError('No picture was saved')
  return files
}

async function shareImageToWechat(image: string): Promise<void> {
  const media = await whilePreparing([image], () => localShareImage(image)).catch((error) => {
    if (!(error instanceof HandledError)) toast('图片准备失败')
    throw new HandledError((error as Error).message, { cause: error })
  })
  await shareToWechat({ scene: 'WXSceneSession', type: shareTypes.pictures, media })
}

async function sharePicturesToChat({ info, isMoment }: ShareRequest): Promise<void> {
  const pictures = picturesOf(info)
  // The text is copied unchanged. If that fails, the pictures are shared anyway.
  if (info.copyText && !isMoment) await writeClipboard(info.copyText).catch(() => {})
  const [only] = pictures
  if (isIos() && only && pictures.length === 1 && !info.copyText && !isMoment) return shareImageToWechat(only)
  await sendPictures('wechat', await savePictures(info))
}

async function preparePost({ info, isCopy, isMoment }: ShareRequest): Promise<ShareOutcome> {
  await savePictures(info)
  if (!isCopy && !isMoment) return { isCopied: Boolean(info.copyText) }
  if (!info.title) return { isCopied: false }
  // The function `copyText` isn't used here, because it would hide the toast with the number of failed pictures.
  return writeClipboard(info.title).then(
    () => ({ isCopied: true }),
    () => ({ isCopied: false }),
  )
}

async function shareWithWechat(request: ShareRequest): Promise<ShareOutcome> {
  const { target, type, info } = request
  const { title = '', summary = '', href = '', videoUrl = '' } = info
  const scene = target === 'wx' ? 'WXSceneSession' : 'WXSceneTimeline'
  if (type === shareTypes.webPage)
    await shareToWechat({ scene, type, title, summary, href, thumb: await thumbOf(info) })
  else if (type === shareTypes.text) await shareToWechat({ scene, type, summary })
  else if (type === shareTypes.video)
    await shareToWechat({ scene, type, title, summary, thumb: await thumbOf(info), media: videoUrl })
  else if (target === 'pyq') return preparePost(request)
  else await sharePicturesToChat(request)
  return 'done'
}

async function shareWithQq({ type, info, isMoment }: ShareRequest): Promise<ShareOutcome> {
  const { title = '', summary = '', href = '', videoUrl = '' } = info
  if (type === shareTypes.webPage)
    await (isIos() ? shareBySystem({ title, text: summary, href }) : shareToQq({ title, summary, href }))
  else if (type === shareTypes.text) await shareToQq({ title, summary })
  else if (type === shareTypes.video) {
    const text = `${summary}\n${videoUrl}`
    if (!isMoment) await shareBySystem({ text, href: videoUrl })
    else await (isIos() ? shareBySystem({ text }) : shareToQq({ title, summary: text, href: videoUrl }))
  } else await sendPictures('qq', await savePictures(info))
  return 'done'
}

async function shareWithOthers({ type, info, isMoment }: ShareRequest): Promise<ShareOutcome> {
  const { summary = '', href = '', imageUrl, videoUrl = '' } = info
  if (type === shareTypes.webPage) await shareBySystem(isMoment ? { text: href } : { text: summary, href })
  else if (type === shareTypes.text) await shareBySystem({ text: summary })
  else if (type === shareTypes.video) await shareBySystem({ text: `${summary}\n${videoUrl}` })
  else {
    const pictures = imageUrl ? [imageUrl] : picturesOf(info)
    // Pictures that the app has created are on the phone already.
    const files = await whilePreparing(pictures, () =>
      Promise.all(pictures.map((picture) => (picture.startsWith('file:') ? picture : saveShareImage(picture)))),
    )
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
    // Nothing was saved, and a toast has said so. Or the user has gone back.
    return 'failed'
  } finally {
    loading.hide()
  }
}

/** Shares the content. Never rejects: if something fails, it shows a toast itself. */
export async function performShare(original: ShareRequest): Promise<ShareOutcome> {
  const { target } = original
  const info = {
    ...original.info,
    title: htmlToPlainText(original.info.title),
    summary: htmlToPlainText(original.info.summary),
  }
  const request = { ...original, info }
  try {
    if (target === 'wx' || target === 'pyq') return await shareWithWechat(request)
    if (target === 'qq') return await shareWithQq(request)
    if (target === 'more') return await shareWithOthers(request)
    if (target === 'xc') return await saveToAlbum(info.imageUrl ? [info.imageUrl] : picturesOf(info))
    if (target === 'plbc') return await saveToAlbum((info.images ?? []).filter(Boolean), '暂无图片')
  } catch (error) {
    if (!(error instanceof HandledError)) {
      console.warn('Sharing failed:', error)
      toast('分享失败')
    }
    return 'failed'
  }
  // The page handles the other targets.
  return 'done'
}
