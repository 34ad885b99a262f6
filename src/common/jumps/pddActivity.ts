import { fetchPddChannelActivityLink, queryChannel44ResourceList } from '@/common/service/pdd'
import { whileLoading } from '@/common/whileLoading'
import { showLoading, toast } from '@/router'
import { openInPlatformApp } from './openInPlatformApp'
import { openWebPage } from './openWebPage'

// Both ask for the user's authorisation of Pinduoduo before: the request client refuses without it.

async function openActivityPage(url: string | undefined, title: string): Promise<void> {
  if ((await openWebPage({ url: url ?? '', title })) === 'failed') toast('暂无活动链接')
}

/** The activity that doubles the commission. */
export async function openPddCommissionDouble(): Promise<void> {
  try {
    const { data } = await whileLoading(() => queryChannel44ResourceList({ channelType: 44 }))
    void openActivityPage(data?.shortUrl, '拼多多佣金翻倍')
  } catch {
    // The request client has told the user.
  }
}

/** `params`: the query of a route to this activity. */
export async function openPddChannelActivity(params: Readonly<Record<string, string | undefined>>): Promise<void> {
  const channelType = Number(params.channelType)
  if (!channelType) return toast('缺少活动参数')
  const { keyword, goodsSign, title = '拼多多活动' } = params
  if (channelType === 63 && !goodsSign) return toast('缺少置顶商品参数')
  const body = { channelType, ...(channelType === 62 && keyword && { keyword }), ...(channelType === 63 && { goodsSign }) }
  const loading = showLoading('加载中...')
  try {
    const { data } = await loading.until(fetchPddChannelActivityLink(body))
    const openPage = (): void => void openActivityPage(data?.url, title)
    const opensApp = ['1', 'true'].includes(params.directApp?.toLowerCase() ?? '')
    if (data?.url && data.schemaUrl && opensApp) {
      void openInPlatformApp({ url: data.mobileUrl || data.url, schemeUrl: data.schemaUrl, fail: openPage })
    } else openPage()
  } catch {
    if (!loading.left) toast('暂无链接')
  } finally {
    loading.hide()
  }
}
