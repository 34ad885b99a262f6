import { shareRunning } from '@/common/requests/shareRunning'
import { taobao } from '@/platform/taobao'
import { useAppStore } from '@/store/modules/app'

/** Initialises the Taobao SDK, unless it is ready already. `alibcInit` in the app store is true once it is. */
export const prepareTaobao = shareRunning(async () => {
  if (!taobao.isPresent() || useAppStore().getAlibcInit) return
  const { code } = await taobao.init()
  if (code === 0) useAppStore().setAlibcInit(true)
})
