import { hideLoading, showLoading, toast } from '@/router'
import { saveMediaToAlbum } from './phone/album'

async function behindLoading(title: string, task: () => Promise<unknown>, success: string): Promise<void> {
  showLoading(title)
  try {
    await task()
  } finally {
    hideLoading()
  }
  toast(success)
}

/** Saves the pictures of a material to the album, one after the other; the first that fails ends it. */
export async function saveMaterialPictures(urls: readonly string[], whenNone = '暂无图片'): Promise<void> {
  if (!urls.length) return toast(whenNone)
  const save = async () => {
    for (const url of urls) await saveMediaToAlbum(url, false)
  }
  await behindLoading('保存中...', save, '保存成功').catch(() => toast('保存失败'))
}

/** Sends something through the hosted WeChat. Fails when it isn't sent. Ask `ensureCloudBillingOnline` first. */
export const sendThroughWechat = (send: () => Promise<unknown>): Promise<void> => behindLoading('请求中...', send, '发送成功')
