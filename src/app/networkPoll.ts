import { checkUpdate } from '@/common/phone/versionCheck'
import { getNetworkType } from '@/platform/network'
import { useAppStore } from '@/store/modules/app'
import { initPushClientId } from './push'

let isPolling = false
let timer: ReturnType<typeof setTimeout> | undefined

async function poll(): Promise<void> {
  timer = setTimeout(poll, 500)
  const type = await getNetworkType().catch(() => 'none')
  if (type === 'none' || !isPolling) return
  stopPolling()
  void checkUpdate()
  useAppStore().setNetworkChange(true)
  initPushClientId()
}

/** The app started offline: once the network is back, it catches up, and so do the pages that watch `networkChange`. */
export function startPolling(): void {
  if (isPolling) return
  isPolling = true
  void poll()
}

export function stopPolling(): void {
  isPolling = false
  clearTimeout(timer)
}
