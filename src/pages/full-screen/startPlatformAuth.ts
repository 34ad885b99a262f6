import { promiseTimeout } from '@vueuse/core'
import { watch } from 'vue'
import { lacksAuth } from '@/base/platformAuth'
import { platformInfo } from '@/base/platforms'
import { settings } from '@/base/settings'
import { openWebPage } from '@/common/jumps/openWebPage'
import { hasHarmonyRom } from '@/common/phone/harmony'
import { prepareTaobao } from '@/common/phone/taobaoSdk'
import { failureOf, isAuthorisationRefused } from '@/common/service/client'
import { isAppInstalled, openUrl } from '@/platform/apps'
import { isIos } from '@/platform/system'
import { taobao } from '@/platform/taobao'
import { afterNavigation, ask, hideToast, nav, toast } from '@/router'
import { useAppStore } from '@/store/modules/app'
import { useUserStore } from '@/store/modules/user'
import { getJdCode, getTbkCurrentAppKey, pddAuthorization, taoBaoAuthorization, vipAuthorization } from './authRequests'
import { type AuthTarget, jdAuthTarget, linkAuthTarget } from './authTarget'

/** The page pages/full-screen/auth. The authorisation continues after the page has closed. */
export interface AuthOverlay {
  /** Returns false once the user has left the page. */
  isCardShown(): boolean
  hideCard(): void
  close(): Promise<unknown>
}

/** Never rejects. The request client shows a toast if the request fails. */
const refreshUser = () =>
  useUserStore()
    .getUserInfo()
    .catch(() => {})

async function currentAppKey(): Promise<string> {
  try {
    return (await getTbkCurrentAppKey()).data || settings.taobaoAppKey
  } catch {
    hideToast()
    return settings.taobaoAppKey
  }
}

async function taobaoAuthLogin({ isCardShown, close }: AuthOverlay): Promise<void> {
  const appKey = await currentAppKey()
  await prepareTaobao().catch(() => {})
  if (!isCardShown()) return
  if (!useAppStore().getAlibcInit) return toast('阿里百川初始化失败,请尝试重启APP,再进行授权', { position: 'bottom' })
  await taobao.login()
  await close()
  const consent = await taobao
    .authorize({ iconUrl: settings.appLogoUrl, appName: '栗舟', appKey })
    .catch(() => undefined)
  if (consent?.status) await taobaoAuthSubmit(consent.accessToken)
  else toast('授权失败')
}

async function taobaoAuthSubmit(accessToken: string): Promise<void> {
  try {
    await taoBaoAuthorization({ code: accessToken })
    await refreshUser()
    toast('授权成功')
  } catch (error) {
    if (!isAuthorisationRefused(error)) return
    const onCancel = () => void openWebPage({ url: settings.taobaoAuthHelpUrl, title: '栗舟' })
    void ask({ title: '提醒', content: failureOf(error).hint ?? '', cancelText: '了解详情', onCancel })
  } finally {
    await taobao.logout()
  }
}

let stopWaiting = (): void => {}

/**
 * Shows a toast once the user's profile says that they have authorised the platform, because nothing else reports
 * that. The profile is loaded when the user returns to the app, and when they leave `webPage`, which is the key
 * of a page inside the app.
 */
function awaitConsent(platform: string, webPage?: string): void {
  stopWaiting()
  const user = useUserStore()
  const { userId } = user.userInfo
  const stopWatching = watch(
    () => user.userInfo,
    (info) => {
      const isSameUser = info.userId === userId
      if (isSameUser && lacksAuth(info, platform)) return
      stopWaiting()
      if (!isSameUser) return
      toast('授权成功')
      if (webPage) void nav.close(webPage)
    },
  )
  const stopFollowing = afterNavigation(() => {
    if (!webPage || nav.isOpen(webPage)) return
    stopFollowing()
    void refreshUser()
  })
  stopWaiting = () => {
    stopWatching()
    stopFollowing()
  }
}

async function openAuthPage(platform: string, { webPage, host, appTakesPage }: AuthTarget): Promise<void> {
  const opened = await openWebPage({ url: webPage, title: `${platformInfo[platform]?.name}授权` }, host)
  if (opened === 'failed') return toast('未检测到有效链接')
  if (opened !== 'done') return
  const key = nav.topKey()
  awaitConsent(platform, key)
  if (!appTakesPage) return
  try {
    await openUrl(webPage)
    await nav.close(key)
  } catch {
    // The app didn't open. The web page stays, and the user can authorise there.
  }
}

async function openAuthTarget(
  platform: string,
  target: AuthTarget,
  { isCardShown, hideCard, close }: AuthOverlay,
): Promise<void> {
  if (!isCardShown()) return
  if (target.app) {
    hideCard()
    try {
      await openUrl(target.app)
      return awaitConsent(platform)
    } catch {
      // The phone lacks the app.
    }
  }
  if (target.asksFirst) {
    hideCard()
    const name = platformInfo[platform]?.name
    const content = `本机未检测到${name}客户端，是否打开浏览器访问${name}？`
    const opensBrowser = await ask({ title: '提示', content, confirmText: '确认' })
    if (!opensBrowser) {
      void close()
      return
    }
  }
  await close()
  // Waits until the overlay has faded out.
  await promiseTimeout(200)
  await openAuthPage(platform, target)
}

const starts: Record<string, ((overlay: AuthOverlay) => Promise<void>) | undefined> = {
  TAOBAO: taobaoAuthLogin,

  async PDD(overlay) {
    const { data } = await pddAuthorization()
    await openAuthTarget('PDD', linkAuthTarget(data), overlay)
  },

  async VIP(overlay) {
    const { data } = await vipAuthorization({ platformSource: isIos() ? 4 : 3 })
    if (!data.isAuthorized) return openAuthTarget('VIP', linkAuthTarget(data), overlay)
    toast('授权成功')
    await promiseTimeout(400)
    await overlay.close()
  },

  async JD(overlay) {
    const isHarmony = hasHarmonyRom()
    const { data } = await getJdCode({ type: isHarmony ? 1 : 0 })
    const hasApp = await isAppInstalled(isIos() ? 'openApp.jdMobile://' : 'com.jingdong.app.mall').catch(() => false)
    await openAuthTarget('JD', jdAuthTarget(data.url, { hasApp, isIos: isIos(), isHarmony }), overlay)
  },
}

/**
 * Opens the place where the platform asks for the user's consent. Never rejects. If that can't start, the card stays.
 */
export async function startPlatformAuth(platform: string, overlay: AuthOverlay): Promise<void> {
  try {
    await starts[platform]?.(overlay)
  } catch (error) {
    // No toast is needed: either the user has cancelled the login, or the request client has shown one.
    console.debug('平台授权中断:', error)
  }
}
