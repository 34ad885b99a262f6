import { taobao } from '@/platform/taobao'
import { useAppStore } from '@/store/modules/app'

let preparing: Promise<void> | undefined

async function prepare(): Promise<void> {
  if (taobao.isPresent() && !useAppStore().getAlibcInit && (await taobao.init()).code === 0) useAppStore().setAlibcInit(true)
}

/** Initialises the Taobao SDK, unless it is ready already. `alibcInit` in the app store is true once it is. */
export function prepareTaobao(): Promise<void> {
  preparing ??= prepare().finally(() => {
    preparing = undefined
  })
  return preparing
}
