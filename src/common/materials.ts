import { showLoading, toast } from '@/router'
import { saveMediaToAlbum } from './phone/album'
import { whileLoading } from './whileLoading'

/** Saves the pictures of a material to the album, one after the other; the first that fails ends it. */
export async function saveMaterialPictures(urls: readonly string[], whenNone = '暂无图片'): Promise<void> {
  if (!urls.length) return toast(whenNone)
  const save = async () => {
    for (const url of urls) await saveMediaToAlbum(url, false)
  }
  const loading = showLoading('保存中...')
  try {
    await loading.until(save())
    toast('保存成功')
  } catch {
    if (!loading.left) toast('保存失败')
  } finally {
    loading.hide()
  }
}

/** Sends something through the hosted WeChat. Fails when it isn't sent. Ask `ensureCloudBillingOnline` first. */
export async function sendThroughWechat(send: () => Promise<unknown>): Promise<void> {
  await whileLoading(send, '请求中...')
  toast('发送成功')
}
