import { taobao } from '@/platform/taobao'
import { useAppStore } from '@/store/modules/app'
import { inBackground } from './inBackground'

/** The SDK takes a moment, and is needed when the first Taobao link opens. */
export function initTaobao(): void {
  const app = useAppStore()
  if (!taobao.isPresent() || app.getAlibcInit) return
  inBackground(
    '淘宝 SDK 初始化',
    taobao.init().then(({ code }) => code === 0 && app.setAlibcInit(true)),
  )
}
