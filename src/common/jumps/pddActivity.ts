import { isWebAddress } from '@/base/webAddress'
import { fetchPddChannelActivityLink, type PddChannelActivity, queryChannel44ResourceList } from '@/common/service/pdd'
import { whileLoading } from '@/common/taps/whileLoading'
import { showLoading, toast } from '@/router'
import { openInPlatformApp } from './openInPlatformApp'
import { openWebPage, type WebViewParams } from './openWebPage'

// Both activities need the user's authorisation of Pinduoduo. Without it, the request client rejects their requests.

/** What has been opened. If it is 'nothing', the user has already been notified. */
export type PddOpening = 'page' | 'app' | 'nothing'
/** Opens the activity's web page. The default is `openWebPage`. */
export type OpenPddPage = (page: WebViewParams) => unknown

function openActivityPage(url = '', title: string, openPage: OpenPddPage): PddOpening {
  if (isWebAddress(url)) {
    void openPage({ url, title })
    return 'page'
  }
  toast('暂无活动链接')
  return 'nothing'
}

/** Opens the activity that doubles the commission. */
export async function openPddCommissionDouble(openPage: OpenPddPage = openWebPage): Promise<PddOpening> {
  try {
    const { data } = await whileLoading(() => queryChannel44ResourceList({ channelType: 44 }))
    return openActivityPage(data?.shortUrl, '拼多多佣金翻倍', openPage)
  } catch {
    // The request client has already shown a toast.
    return 'nothing'
  }
}

/** The query of a route that opens an activity. */
export type PddActivityParams = Readonly<Record<string, string | undefined>>

/** Returns a message for the user if the route lacks a parameter, and an empty string otherwise. */
export function missingPddParam({ channelType, goodsSign }: PddActivityParams): string {
  if (!Number(channelType)) return '缺少活动参数'
  return Number(channelType) === 63 && !goodsSign ? '缺少置顶商品参数' : ''
}

export async function openPddChannelActivity(
  params: PddActivityParams,
  openPage: OpenPddPage = openWebPage,
): Promise<PddOpening> {
  const missing = missingPddParam(params)
  if (missing) {
    toast(missing)
    return 'nothing'
  }
  const channelType = Number(params.channelType)
  const { keyword, goodsSign, title = '拼多多活动' } = params
  const body: PddChannelActivity = { channelType }
  if (channelType === 62 && keyword) body.keyword = keyword
  if (channelType === 63) body.goodsSign = goodsSign
  const loading = showLoading('加载中...')
  try {
    const { data } = await loading.until(fetchPddChannelActivityLink(body))
    const opensApp = ['1', 'true'].includes(params.directApp?.toLowerCase() ?? '')
    if (!data?.url || !data.schemaUrl || !opensApp) return openActivityPage(data?.url, title, openPage)
    const url = data.mobileUrl || data.url
    void openInPlatformApp({ url, schemeUrl: data.schemaUrl, fail: () => void openActivityPage(url, title, openPage) })
    return 'app'
  } catch {
    // On the activity's own page, the request client's message stays.
    if (!loading.left && openPage === openWebPage) toast('暂无链接')
    return 'nothing'
  } finally {
    loading.hide()
  }
}
