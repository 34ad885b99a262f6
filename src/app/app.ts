import { promiseTimeout } from '@vueuse/core'
import { bus } from '@/base/bus'
import { handleClipboard, shearPlateConfigPrefetch } from '@/common/clipboard/clipboardCheck'
import { getClipboardExcludePages } from '@/common/clipboard/clipboardExclude'
import { checkOneClickSupported } from '@/common/login/oneClickLogin'
import { isFirstStart } from '@/common/phone/firstStart'
import { prepareTaobao } from '@/common/phone/taobaoSdk'
import { checkUpdate } from '@/common/phone/versionCheck'
import { getShearPlateConfig } from '@/common/service/homePage'
import { runTracker, tracker } from '@/common/tracking'
import { Tracker } from '@/common/tracking/tracker'
import { usageTracker } from '@/common/tracking/usageTracker'
import FloatIcons from '@/components/float-icons.vue'
import { onBackground, onExit, onForeground } from '@/platform/lifecycle'
import { getNetworkType } from '@/platform/network'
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
/** The version check that the launch has started. Undefined after `onShow` has waited for it. */
let updateCheckPromise: Promise<boolean> | undefined

/**
 * What the app does when it's launched, shown, hidden and closed. Nothing waits for these
 * functions, and they never fail.
 */
export const lifecycle = {
  /**
   * Runs once, after the first page has been drawn. What that page itself needs is prepared earlier, in
   * `beforeFirstPage.ts`. If a step fails, the others still run.
   */
  onLaunch(): void {
    inBackground('淘宝 SDK 初始化', prepareTaobao)
    inBackground('读取开关', () => useAppStore().fetchAppCheckConfig())
    inBackground('读取剪贴板排除页', getClipboardExcludePages)
    shearPlateConfigPrefetch.current = getShearPlateConfig().catch(() => undefined)
    inBackground('检查一键登录', checkOneClickSupported)
    inBackground('启动埋点', () => {
      runTracker(new Tracker())
      tracker.init()
      tracker.onAppLaunch()
    })
    inBackground('统计使用时长', followUsage)
    inBackground('跟踪页面', followPages)
    inBackground('监听网络', followNetwork)
    inBackground('获取广告标识', fetchFirstAdvertisingId)
    inBackground('监听推送', followPushes)
    updateCheckPromise = checkUpdate()
    inBackground('监听外部链接', followSchemeArguments)
    bus.on('lz:alipay-return', handleAlipayReturn)
    inBackground('读取网络状态', async () => {
      if ((await getNetworkType()) === 'none') startPolling()
    })
    drawOverPages(FloatIcons)
    fetchFloatIcons()
    initPushClientId()
  },

  /** Runs each time the app comes to the foreground, and right after the launch. */
  async onShow(): Promise<void> {
    const isFirstPass = !isAlreadyLaunch
    isAlreadyLaunch = true
    if (!isFirstPass) inBackground('读取开关', () => useAppStore().fetchAppCheckConfig())
    usageTracker.onShow()
    tracker.onAppShow()
    if (isIos()) fetchIosAdvertisingId(isFirstPass)
    // If a link has opened the app, it may arrive a little later.
    await promiseTimeout(50)
    await processSchemeArguments()
    const user = useUserStore()
    if (user.accessToken && !loginOverlayPages.includes(nav.topRoute()))
      inBackground('刷新用户信息', () => user.getUserInfo())
    scheduleCacheCheck()
    clearPushes()
    // On the very first start, the clipboard isn't read until the user has closed the home page's splash pictures.
    if (isFirstStart()) return
    useAppStore().setIsNeedUpdate(false)
    if (updateCheckPromise) {
      const checked = updateCheckPromise
      updateCheckPromise = undefined
      await Promise.race([checked, promiseTimeout(2500)])
    }
    inBackground('检查剪贴板', handleClipboard)
  },

  onHide(): void {
    usageTracker.onHide()
    tracker.onAppHide()
  },

  onExit(): void {
    stopPolling()
    bus.off('lz:alipay-return')
    usageTracker.onExit()
    tracker.onAppExit()
  },
}

export function startApp(): void {
  onForeground(() => void lifecycle.onShow())
  onBackground(lifecycle.onHide)
  onExit(lifecycle.onExit)
  lifecycle.onLaunch()
  void lifecycle.onShow()
}
