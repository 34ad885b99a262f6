import { checkUpdate } from '@/common/phone/versionCheck'
import { getNetworkType, onNetworkChange } from '@/platform/network'
import { useAppStore } from '@/store/modules/app'
import { loadMissing } from './missingPictures'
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

/** While the app runs. A phone that only changes from one network to another has lost none. */
export function followNetwork(): void {
  let isLost = false
  onNetworkChange((type) => {
    if (type === 'none') isLost = true
    else loadMissing()
    if (isLost) useAppStore().setNetworkChange(type !== 'none')
  })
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
