import { settings } from '@/base/settings'
import { TimeoutError, withTimeout } from '@/base/withTimeout'
import { openWebPage } from '@/common/jumps/openWebPage'
import { isAppInstalled, openUrl } from '@/platform/apps'
import { discardFile, download } from '@/platform/files'
import { inShell } from '@/platform/shell'
import { findWechat } from '@/platform/wechat'
import { ask, explain, toast } from '@/router'
import type { Sent } from '../lifeDeals'
import { meituan, platformOf } from './platforms'

export interface BwcMiniProgramTarget {
  appid?: string | null
  path?: string | null
  /** The mini program's account id. */
  originId?: string | null
}
interface ByPlatform<T> {
  mt?: T | null
  elm?: T | null
}
/** The links to the page on which an order is placed or reviewed. */
export interface BwcOrderLink {
  /** Opens the platform's app. */
  dpUrl?: string | null
  wxMini?: ByPlatform<BwcMiniProgramTarget> | null
  h5?: ByPlatform<string> | null
  mtMonitor?: { clickMonitorUrl?: string | null; impMonitorUrl?: string | null } | null
}

const log = (...details: unknown[]) => console.debug('[霸王餐]', ...details)

/** Describes an error for a dialog. */
const describeError = (error: unknown): string => {
  const { errMsg, message } = Object(error)
  return errMsg || message || JSON.stringify(error ?? {}) || '未知错误'
}

const resolveMiniProgramOriginId = ({ originId }: BwcMiniProgramTarget, appId: string): string | undefined =>
  originId || new URLSearchParams(settings.miniProgramOriginIds).get(appId) || undefined

async function openMiniProgramByScheme({ path }: BwcMiniProgramTarget, appId: string): Promise<void> {
  const query = `appid=${encodeURIComponent(appId)}&path=${encodeURIComponent(path ?? '')}&env_version=release`
  try {
    await openUrl(`weixin://dl/business/?${query}`)
  } catch (error) {
    log('URL Scheme 拉起失败', error)
    const content = `原因：${describeError(error)}\n请截图反馈给技术人员`
    await explain(content, { title: '备用链接打开失败', confirmText: '知道了' })
  }
}

async function showBackupLinkModal(
  title: string,
  reason: string,
  target: BwcMiniProgramTarget,
  appId: string,
): Promise<void> {
  const content = `${reason}\n(appId:${appId})`
  if (await ask({ title, content, confirmText: '尝试备用链接' })) await openMiniProgramByScheme(target, appId)
}

/** Opens a mini program through WeChat's share service. */
async function launchMiniProgramNative(target: BwcMiniProgramTarget, appId: string): Promise<void> {
  const id = resolveMiniProgramOriginId(target, appId) ?? appId
  try {
    const wechat = await findWechat()
    if (!wechat)
      return await showBackupLinkModal('原生通道失败', '微信SDK服务未注册(weixin service 不存在)', target, appId)
    log('原生通道 launchMiniProgram id=', id)
    await wechat.launchMiniProgram({ id, path: target.path ?? '', type: 0 })
    log('原生通道 success 回调')
  } catch (error) {
    log('原生通道失败', error)
    await showBackupLinkModal('原生通道失败', describeError(error), target, appId)
  }
}

/** Opens a mini program in WeChat. If that fails, the user is asked before another way is tried. */
async function openWeixinMiniProgram(target: BwcMiniProgramTarget): Promise<void> {
  const appId = target.appid || settings.bwcDefaultMiniAppId
  let reason = '微信SDK服务未注册(基座未包含Share/OAuth微信配置)'
  const wechat = await findWechat().catch((error) => {
    reason = `微信SDK检测失败：${describeError(error)}`
    return undefined
  })
  if (!wechat) {
    log('微信SDK自检失败:', reason)
    const content = `${reason}\n请使用包含微信配置的自定义基座或正式打包测试`
    await explain(content, { title: '微信SDK不可用', confirmText: '知道了' })
    return
  }
  log('微信SDK自检通过')
  if (resolveMiniProgramOriginId(target, appId)) return launchMiniProgramNative(target, appId)
  try {
    await withTimeout(
      wechat.openMiniProgram({ appId, path: target.path ?? '', version: 'release' }),
      3000,
      'SDK无响应(3秒无回调)',
    )
    log('OpenSDK 拉起小程序成功')
  } catch (error) {
    log('OpenSDK 拉起小程序失败', error)
    const content = `原因：${describeError(error)}`
    const isSilent = error instanceof TimeoutError
    const confirmText = isSilent ? '尝试原生通道' : '尝试备用链接'
    if (!(await ask({ title: '跳转微信小程序失败', content, confirmText }))) return
    if (isSilent) await launchMiniProgramNative(target, appId)
    else await openMiniProgramByScheme(target, appId)
  }
}

const tryOpen = (address: string): Promise<boolean> =>
  openUrl(address).then(
    () => true,
    () => false,
  )

/**
 * Opens the platform's app, or otherwise its mini program or web page. `platform` is the gateway's
 * number for the platform.
 */
export async function openBwcOrderLink(link: BwcOrderLink | null | undefined, platform?: Sent): Promise<void> {
  const { name, linkKey } = platformOf(platform) ?? meituan
  const target = link?.wxMini?.[linkKey]
  const webPage = link?.h5?.[linkKey]
  const hasAppLink = Boolean(link?.dpUrl)
  if (link?.dpUrl && (await tryOpen(link.dpUrl))) return

  const hasWechat = Boolean(target?.path) && (await isAppInstalled('com.tencent.mm'))
  if (target?.path && hasWechat) {
    if (hasAppLink) toast(`未检测到${name}App，为你打开${name}小程序下单`)
    await openWeixinMiniProgram(target)
  } else if (target?.path && !hasAppLink) toast('下单需跳转微信小程序，请先安装微信')
  else if (webPage) {
    if (hasAppLink) toast(`未检测到${name}App，已为你打开网页点餐`)
    await openWebPage({ url: webPage })
  } else toast(hasAppLink ? `请安装最新版${name} App 后再下单` : '跳转链接不存在')
}

/** Calls a URL that counts views or taps. Neither the response nor a failure matters. */
export function pingMonitorUrl(url?: string | null): void {
  const address = url?.replace(/^\/\//, 'https://') ?? ''
  if (!/^https?:/i.test(address)) return
  // On Android, the page itself can't send plain http requests, but the phone's download function can.
  if (inShell())
    download(address)
      .then(({ path }) => discardFile(path))
      .catch(() => {})
  else
    fetch(address, { mode: 'no-cors', credentials: 'omit', referrerPolicy: 'no-referrer', keepalive: true }).catch(
      () => {},
    )
}
