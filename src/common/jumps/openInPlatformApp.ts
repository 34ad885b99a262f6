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
  /** The link for the web, or a text that holds it. */
  url?: string | null
  /** Opens the platform's app directly. */
  schemeUrl?: string
  /** A WeChat mini program's account id, and the page in it. */
  id?: string
  path?: string
  /** Takes the place of the web page that is the last resort. */
  fail?: () => void
}

/** One way to open a link. */
type Way =
  | { app: string }
  | { taobaoSdk: string }
  | { miniProgram: { id: string; path: string } }
  | { webPage: string }
  /** Nothing opens: the user is told. */
  | { message: string }

const holdsTaobaoHost = (text: string): boolean => settings.taobaoHosts.some((host) => text.includes(host))
const holdsJdDomain = (text: string): boolean => settings.jdDomains.some((domain) => text.toLowerCase().includes(domain.toLowerCase()))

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

/** The ways to open what is asked for: each is tried when the one before it has failed. */
function waysToOpen(request: OpenAppRequest, taobaoSdkWorks: boolean): Way[] {
  const { schemeUrl } = request
  const url = request.url ?? ''
  if (schemeUrl) return [{ app: schemeUrl }, ...openLinkFallback(request, '应用未安装，无法跳转')]
  if (taobaoSdkWorks && holdsTaobaoHost(url)) return [{ taobaoSdk: url }, ...openLinkFallback(request)]
  return openLinkFallback(request)
}

/** On iOS from the second start of an installed version on. */
function taobaoSdkWorks(): boolean {
  const ranBefore = !['', '1'].includes(String(storage.get('isFirstAlbc') ?? ''))
  return !isHarmonyPhone() && (!isIos() || (ranBefore && useAppStore().appVersionTb))
}

async function opens(way: Way, fail?: () => void): Promise<boolean> {
  if ('message' in way) toast(way.message)
  else if ('app' in way) await openUrl(way.app)
  else if ('taobaoSdk' in way) {
    const backUrl = isIos() ? '' : `tbopen${settings.taobaoAppKey}`
    return (await taobao.openByUrl({ url: way.taobaoSdk, openType: 'native', linkKey: 'taobao', backUrl })).status
  } else if ('miniProgram' in way) {
    const wechat = await findWechat()
    await wechat?.launchMiniProgram({ ...way.miniProgram, type: 0 })
    return wechat !== undefined
  } else if (fail) fail()
  else return (await openWebPage({ url: way.webPage })) !== 'failed'
  return true
}

/**
 * Hands a link to the app of its platform, to a mini program or, at last, to a web page. Never fails; it ends once something
 * has opened or the user was told that nothing does, which can take long: go on without waiting.
 */
export async function openInPlatformApp(request: OpenAppRequest): Promise<void> {
  for (const way of waysToOpen(request, taobaoSdkWorks())) if (await opens(way, request.fail).catch(() => false)) return
}
