import { useTapAction } from '@/common/taps/tapAction'
import { whileLoading } from '@/common/taps/whileLoading'
import { tracker } from '@/common/tracking'
import { nav, onMiddleButtonTap } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { useVidozaroStore } from '@/store/modules/vidozaro'
import { inBackground } from './inBackground'

const title = '红包'

async function openRedPackets(): Promise<void> {
  if (!useUserStore().isLogin) {
    tracker.trackTabClick('midButton', { target: '/pages/login/index' })
    await nav.push('/pages/login/index')
    return
  }
  tracker.trackTabClick('midButton', { target: '/pages/webview/auto', title })
  let url = useUserStore().kzHbUrl
  if (!url) {
    url = await whileLoading(() => useVidozaroStore().setActivityLinkUrl('/pages/activity/hb/index'))
    useUserStore().setKzHbUrl(url)
  }
  tracker.markPageAlias('/pages/webview/auto', title)
  await nav.push('/pages/webview/auto', { url, title, needLogin: true }, { animation: 'none' })
}

/** The middle button of the tab bar isn't a tab. It opens the red-packet page above the current one. */
export const bindMiddleButton = (): void => {
  const { start } = useTapAction(openRedPackets, { pause: 3000 })
  onMiddleButtonTap(() => inBackground('打开红包页', start))
}
