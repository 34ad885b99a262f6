import { promiseTimeout, until } from '@vueuse/core'
import { type Ref, shallowRef } from 'vue'
import { initPopups } from '@/common/popups'
import { storage } from '@/platform/storage'
import { nav } from '@/router'
import { usePopupStore } from '@/store/modules/popup'
import { useUserStore } from '@/store/modules/user'
import { type GuideConfig, loadHomeGuideConfig } from './guideConfig'

const isSeen = ({ once, onceKey }: GuideConfig): boolean => once && storage.get(onceKey) === '1'
function markSeen({ once, onceKey }: GuideConfig): void {
  if (once) storage.set(onceKey, '1')
}

/** Whoever isn't signed in is shown around the home page. For all others its popups have their turn. */
export function useHomeGuide({ isFirst, swiperList }: { isFirst: Ref<boolean>; swiperList: Ref<readonly unknown[]> }) {
  /** The guide that shows. */
  const guide = shallowRef<GuideConfig>()
  let hasEnded = false

  /** Answers false when the user has gone elsewhere meanwhile. */
  async function homeIsReady(): Promise<boolean> {
    await until(swiperList).toMatch(({ length }) => length > 0, { timeout: 2000 })
    await promiseTimeout(350)
    return nav.topRoute() === 'pages/home/index'
  }

  async function decide(): Promise<boolean> {
    const config = await loadHomeGuideConfig()
    const isDue = () => config.enable && !useUserStore().isLogin && !isSeen(config)
    if (isDue()) {
      if (guide.value) return true
      // The popups keep away, from now on until the next start.
      usePopupStore().setHomePopupIsInit(true)
      const isReady = await homeIsReady()
      if (isReady && isDue()) {
        guide.value = config
        return true
      }
      usePopupStore().setHomePopupIsInit(false)
      if (!isReady) return false
    }
    guide.value = undefined
    if (useUserStore().isLogin) markSeen(config)
    await initPopups()
    return false
  }

  let deciding: Promise<boolean> | undefined
  /** Answers whether a guide shows. */
  async function tryStartHomeGuideOrPopup(): Promise<boolean> {
    if (isFirst.value || (hasEnded && usePopupStore().homePopupIsInit)) return false
    deciding ??= decide().finally(() => {
      deciding = undefined
    })
    return deciding
  }

  function onGuideFinish(): void {
    if (!guide.value) return
    markSeen(guide.value)
    hasEnded = guide.value.once
    guide.value = undefined
  }

  return { guide, tryStartHomeGuideOrPopup, onGuideFinish }
}
