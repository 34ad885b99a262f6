import { promiseTimeout, until } from '@vueuse/core'
import { type Ref, shallowRef } from 'vue'
import { initPopups } from '@/common/popups'
import { shareRunning } from '@/common/requests/shareRunning'
import { storage } from '@/platform/storage'
import { nav } from '@/router'
import { usePopupStore } from '@/store/modules/popup'
import { useUserStore } from '@/store/modules/user'
import { type GuideConfig, loadHomeGuideConfig } from './guideConfig'

const isSeen = ({ once, onceKey }: GuideConfig): boolean => once && storage.get(onceKey) === '1'
function markSeen({ once, onceKey }: GuideConfig): void {
  if (once) storage.set(onceKey, '1')
}

/**
 * Shows the guide to users who aren't signed in and haven't seen it yet. Otherwise it starts the home page's popups.
 */
export function useHomeGuide({ isFirst, swiperList }: { isFirst: Ref<boolean>; swiperList: Ref<readonly unknown[]> }) {
  /** The guide that is open. */
  const guide = shallowRef<GuideConfig>()
  let hasEnded = false

  /** Waits until the icons are drawn. Resolves with false if the user has left the home page by then. */
  async function homeIsReady(): Promise<boolean> {
    await until(swiperList).toMatch(({ length }) => length > 0, { timeout: 2000 })
    // When the grid of the icons changes its height, that takes 300 ms and moves everything below it.
    await promiseTimeout(350)
    return nav.topRoute() === 'pages/home/index'
  }

  const showGuideOrPopups = shareRunning(async () => {
    const config = await loadHomeGuideConfig()
    const isDue = () => config.enable && !useUserStore().isLogin && !isSeen(config)
    if (isDue() && !guide.value) {
      // Keeps the popups closed until the user signs in or the app restarts, unless the guide can't show after all.
      usePopupStore().setHomePopupIsInit(true)
      const isReady = await homeIsReady()
      if (isReady && isDue()) guide.value = config
      else usePopupStore().setHomePopupIsInit(false)
      if (!isReady) return false
    }
    if (isDue()) return true
    guide.value = undefined
    if (useUserStore().isLogin) markSeen(config)
    await initPopups()
    return false
  })

  /** Resolves with true if the guide is open. */
  async function tryStartHomeGuideOrPopup(): Promise<boolean> {
    if (isFirst.value || (hasEnded && usePopupStore().homePopupIsInit)) return false
    return showGuideOrPopups()
  }

  function onGuideFinish(): void {
    if (!guide.value) return
    markSeen(guide.value)
    hasEnded = guide.value.once
    guide.value = undefined
  }

  return { guide, tryStartHomeGuideOrPopup, onGuideFinish }
}
