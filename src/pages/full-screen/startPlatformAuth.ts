import { promiseTimeout } from '@vueuse/core'
import { watch } from 'vue'
import { lacksAuth } from '@/base/platformAuth'
import { platformInfo } from '@/base/platforms'
import { settings } from '@/base/settings'
import { openWebPage } from '@/common/jumps/openWebPage'
import { hasHarmonyRom } from '@/common/phone/harmony'
import { prepareTaobao } from '@/common/phone/taobaoSdk'
import { failureOf } from '@/common/service/client'
import { isAppInstalled, openUrl } from '@/platform/apps'
import { isIos } from '@/platform/system'
import { taobao } from '@/platform/taobao'
import { afterNavigation, ask, hideToast, nav, toast } from '@/router'
import { useAppStore } from '@/store/modules/app'
import { useUserStore } from '@/store/modules/user'
import { getJdCode, getTbkCurrentAppKey, pddAuthorization, taoBaoAuthorization, vipAuthorization } from './authRequests'
import { type AuthRoad, jdRoad, linkRoad } from './authRoad'

/** The page with the card. What follows goes on after it has closed. */
export interface AuthOverlay {
  /** No longer once the user has left the page. */
  isCardShown(): boolean
  hideCard(): void
  close(): Promise<unknown>
}

/** The request client tells the user of a failure. */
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
  const consent = await taobao.authorize({ iconUrl: settings.appLogoUrl, appName: '栗舟', appKey }).catch(() => undefined)
  if (consent?.status) await taobaoAuthSubmit(consent.accessToken)
  else toast('授权失败')
}

async function taobaoAuthSubmit(accessToken: string): Promise<void> {
  try {
    await taoBaoAuthorization({ code: accessToken })
    await refreshUser()
    toast('授权成功')
  } catch (error) {
    const { code, hint = '' } = failureOf(error)
    const onCancel = () => void openWebPage({ url: settings.taobaoAuthHelpUrl, title: '栗舟' })
    if (String(code) === '2098') void ask({ title: '提醒', content: hint, cancelText: '了解详情', onCancel })
  } finally {
    await taobao.logout()
  }
}

let stopWaiting = (): void => {}

/**
 * Whether the user has consented elsewhere, only his profile tells. It is fetched when he returns to the app, and when he
 * leaves the given web page, which lies inside the app.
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

async function openAuthPage(platform: string, { webPage, host, appTakesPage }: AuthRoad): Promise<void> {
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
    // The page stays, and serves as well.
  }
}

async function take(platform: string, road: AuthRoad, { isCardShown, hideCard, close }: AuthOverlay): Promise<void> {
  if (!isCardShown()) return
  if (road.app) {
    hideCard()
    try {
      await openUrl(road.app)
      return awaitConsent(platform)
    } catch {
      // The phone lacks the app.
    }
  }
  if (road.asksFirst) {
    hideCard()
    const name = platformInfo[platform]?.name
    const content = `本机未检测到${name}客户端，是否打开浏览器访问${name}？`
    if (!(await ask({ title: '提示', content, confirmText: '确认' }))) return void close()
  }
  await close()
  // Until the overlay has faded out.
  await promiseTimeout(200)
  await openAuthPage(platform, road)
}

const starts: Record<string, ((overlay: AuthOverlay) => Promise<void>) | undefined> = {
  TAOBAO: taobaoAuthLogin,

  async PDD(overlay) {
    await take('PDD', linkRoad((await pddAuthorization()).data), overlay)
  },

  async VIP(overlay) {
    const { data } = await vipAuthorization({ platformSource: isIos() ? 4 : 3 })
    if (!data.isAuthorized) return take('VIP', linkRoad(data), overlay)
    toast('授权成功')
    await promiseTimeout(400)
    await overlay.close()
  },

  async JD(overlay) {
    const isHarmony = hasHarmonyRom()
    const { url } = (await getJdCode({ type: isHarmony ? 1 : 0 })).data
    const hasApp = await isAppInstalled(isIos() ? 'openApp.jdMobile://' : 'com.jingdong.app.mall').catch(() => false)
    await take('JD', jdRoad(url, { hasApp, isIos: isIos(), isHarmony }), overlay)
  },
}

/** Leads the user to where the platform asks for his consent. Never fails: where that can't begin, the card stays. */
export async function startPlatformAuth(platform: string, overlay: AuthOverlay): Promise<void> {
  try {
    await starts[platform]?.(overlay)
  } catch (error) {
    // The user knows: he gave up signing in, or the request client has told him.
    console.debug('平台授权中断:', failureOf(error).msg ?? (error as Partial<Error>).message)
  }
}
