import { promiseTimeout } from '@vueuse/core'
import { bus } from '@/base/bus'
import { isPrivacyAgreed } from '@/base/privacy'
import { getClipboardExcludePages, handleClipboard, shearPlateConfigPrefetch } from '@/common/clipboard/clipboardCheck'
import { checkOneClickSupported } from '@/common/login/oneClickLogin'
import { prepareTaobao } from '@/common/phone/taobaoSdk'
import { checkUpdate } from '@/common/phone/versionCheck'
import { getShearPlateConfig } from '@/common/service/homePage'
import { runTracker, tracker } from '@/common/tracking'
import { Tracker } from '@/common/tracking/tracker'
import { usageTracker } from '@/common/tracking/usageTracker'
import FloatIcons from '@/components/float-icons.vue'
import { onBackground, onExit, onForeground } from '@/platform/life'
import { getNetworkType } from '@/platform/network'
import { storage } from '@/platform/storage'
import { isIos } from '@/platform/system'
import { drawOverPages, nav } from '@/router'
import { loginOverlayPages } from '@/router/pageLists'
import { useAppStore } from '@/store/modules/app'
import { useUserStore } from '@/store/modules/user'
import { handleAlipayReturn } from './alipayReturn'
import { scheduleCacheCheck } from './cacheCheck'
import { fetchFloatIcons, followPages } from './everyPage'
import { fetchFirstAdvertisingId, fetchIosAdvertisingId } from './fetchDeviceIds'
import { inBackground } from './inBackground'
import { followNetwork, startPolling, stopPolling } from './networkPoll'
import { clearPushes, followPushes, initPushClientId } from './push'
import { followSchemeArguments, processSchemeArguments } from './schemeArguments'
import { followUsage } from './usageTime'

let isAlreadyLaunch = false
/** The version check of the launch, until a foreground pass has waited for it. */
let updateCheckPromise: Promise<boolean> | undefined

/** The life of the process. Nothing waits for any of this, and none of it fails. */
export const App = {
  /** Once, when the first page stands. What that page itself needs is prepared before: see beforeFirstPage.ts. */
  onLaunch(): void {
    try {
      inBackground('淘宝 SDK 初始化', prepareTaobao())
      inBackground('读取开关', useAppStore().fetchAppCheckConfig())
      inBackground('读取剪贴板排除页', getClipboardExcludePages())
      shearPlateConfigPrefetch.current = getShearPlateConfig().catch(() => undefined)
      void checkOneClickSupported()
      runTracker(new Tracker())
      tracker.init()
      tracker.onAppLaunch()
      followUsage()
      followPages()
      followNetwork()
      fetchFirstAdvertisingId()
      followPushes()
      updateCheckPromise = checkUpdate()
      followSchemeArguments()
      bus.on('lz:alipay-return', handleAlipayReturn)
      inBackground(
        '读取网络状态',
        getNetworkType().then((type) => type === 'none' && startPolling()),
      )
    } catch (error) {
      console.error(error)
    } finally {
      drawOverPages(FloatIcons)
      fetchFloatIcons()
      initPushClientId()
    }
  },

  /** Each time the app comes to the foreground, also right after the launch. */
  async onShow(): Promise<void> {
    const isFirstPass = !isAlreadyLaunch
    isAlreadyLaunch = true
    if (!isFirstPass) inBackground('读取开关', useAppStore().fetchAppCheckConfig())
    usageTracker.onShow()
    tracker.onAppShow()
    if (isIos()) fetchIosAdvertisingId(isFirstPass)
    // A link that opens the app may arrive a little later than the app itself.
    await promiseTimeout(50)
    await processSchemeArguments()
    const user = useUserStore()
    if (user.accessToken && !loginOverlayPages.includes(nav.topRoute())) inBackground('刷新用户信息', user.getUserInfo())
    scheduleCacheCheck()
    clearPushes()
    // On the very first start the clipboard isn't read before the home page's welcome is over.
    if (storage.get('isFirst') === 1) return
    useAppStore().setIsNeedUpdate(false)
    if (updateCheckPromise) {
      const checked = updateCheckPromise
      updateCheckPromise = undefined
      await Promise.race([checked, promiseTimeout(2500)])
    }
    inBackground('检查剪贴板', handleClipboard())
  },

  onHide(): void {
    if (!isPrivacyAgreed()) return
    usageTracker.onHide()
    tracker.onAppHide()
  },

  onExit(): void {
    stopPolling()
    if (!isPrivacyAgreed()) return
    bus.off('lz:alipay-return')
    usageTracker.onExit()
    tracker.onAppExit()
  },
}

export function startApp(): void {
  onForeground(() => void App.onShow())
  onBackground(App.onHide)
  onExit(App.onExit)
  App.onLaunch()
  void App.onShow()
}
