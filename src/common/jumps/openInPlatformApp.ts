import { settings } from '@/base/settings'
import { extractFirstUrl } from '@/base/webAddress'
import { isHarmonyPhone } from '@/common/phone/harmony'
import { openUrl } from '@/platform/apps'
import { storage } from '@/platform/storage'
import { isIos } from '@/platform/system'
import { taobao } from '@/platform/taobao'
import { findWechat } from '@/platform/wechat'
import { toast } from '@/router'
import { useAppStore } from '@/store/modules/app'
import { openWebPage } from './openWebPage'

export interface OpenAppRequest {
  /** The web link, or a text that contains it. */
  url?: string | null
  /** A link that opens the platform's app directly. */
  schemeUrl?: string
  /** The account id of a WeChat mini program. `path` is the page in it. */
  id?: string
  path?: string
  /** Called instead of opening the web page when nothing else could be opened. */
  fail?: () => void
}

/** A way to open a link. */
type Way =
  | { app: string }
  | { taobaoSdk: string }
  | { miniProgram: { id: string; path: string } }
  | { webPage: string }
  /** Opens nothing, but shows this text as a toast. */
  | { message: string }

const holdsTaobaoHost = (text: string): boolean => settings.taobaoHosts.some((host) => text.includes(host))
const holdsJdDomain = (text: string): boolean =>
  settings.jdDomains.some((domain) => text.toLowerCase().includes(domain.toLowerCase()))

export const jdLink = (url: string): string => {
  const params = {
    category: 'jump',
    des: 'm',
    sourceValue: 'babel-act',
    sourceType: 'babel',
    url,
    M_sourceFrom: 'h5auto',
    msf_type: 'auto',
  }
  return `openApp.jdMobile://virtual?params=${encodeURI(JSON.stringify(params))}`
}

function openLinkFallback({ url, id, path }: OpenAppRequest, withoutLink = '未检测到有效链接'): Way[] {
  if (id && path) return [{ miniProgram: { id, path } }, ...openLinkFallback({ url }, '跳转失败')]
  const link = url && extractFirstUrl(url)
  if (!link) return [{ message: withoutLink }]
  const webPage: Way[] = [{ webPage: link }, { message: '未检测到有效链接' }]
  const host = link.split('/')[2] ?? ''
  if (holdsTaobaoHost(host)) return [{ app: link.replace(/^https?/i, 'taobao') }, ...webPage]
  if (holdsJdDomain(url)) return [{ app: jdLink(url) }, { message: '本机未检测到京东客户端，无法跳转购买' }]
  return webPage
}

/** Returns all ways to handle the request. Each one is tried if the previous one has failed. */
function waysToOpen(request: OpenAppRequest): Way[] {
  const { schemeUrl } = request
  const url = request.url ?? ''
  if (schemeUrl) return [{ app: schemeUrl }, ...openLinkFallback(request, '应用未安装，无法跳转')]
  if (holdsTaobaoHost(url) && taobaoSdkWorks()) return [{ taobaoSdk: url }, ...openLinkFallback(request)]
  return openLinkFallback(request)
}

/** Whether Taobao's SDK can be used. On iOS that is only possible from the second start of an installed version on. */
function taobaoSdkWorks(): boolean {
  const ranBefore = !['', '1'].includes(String(storage.get('isFirstAlbc') ?? ''))
  return !isHarmonyPhone() && (!isIos() || (ranBefore && useAppStore().appVersionTb))
}

/** Resolves with whether this way has worked. May also reject if it hasn't. */
async function tryToOpen(way: Way, fail?: () => void): Promise<boolean> {
  if ('taobaoSdk' in way) {
    const backUrl = isIos() ? '' : `tbopen${settings.taobaoAppKey}`
    const { status } = await taobao.openByUrl({ url: way.taobaoSdk, openType: 'native', linkKey: 'taobao', backUrl })
    return status
  }
  if ('miniProgram' in way) {
    const wechat = await findWechat()
    await wechat?.launchMiniProgram({ ...way.miniProgram, type: 0 })
    return wechat !== undefined
  }
  if ('webPage' in way) {
    if (!fail) return (await openWebPage({ url: way.webPage })) !== 'failed'
    fail()
    return true
  }
  if ('message' in way) toast(way.message)
  else await openUrl(way.app)
  return true
}

/**
 * Opens a link in the app of its platform. If that fails, it opens a mini program or a web page. Never rejects.
 * Resolves when something has opened or a toast says that nothing can be opened. That can take long, so don't await it.
 */
export async function openInPlatformApp(request: OpenAppRequest): Promise<void> {
  for (const way of waysToOpen(request)) {
    const hasOpened = await tryToOpen(way, request.fail).catch(() => false)
    if (hasOpened) return
  }
}
