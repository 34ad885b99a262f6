import { checkUpdate } from '@/common/phone/versionCheck'
import { getNetworkType, onNetworkChange } from '@/platform/network'
import { useAppStore } from '@/store/modules/app'
import { reloadMissingPictures } from './missingPictures'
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

/**
 * Notifies pages through `networkChange` when a lost network is back, but not when the phone only
 * switches to another network.
 */
export function followNetwork(): void {
  let isLost = false
  onNetworkChange((type) => {
    if (type === 'none') isLost = true
    else reloadMissingPictures()
    if (isLost) useAppStore().setNetworkChange(type !== 'none')
  })
}

/**
 * For an app that was started offline. Once there is a network, runs the missed parts of the launch and notifies pages.
 */
export function startPolling(): void {
  if (isPolling) return
  isPolling = true
  void poll()
}

export function stopPolling(): void {
  isPolling = false
  clearTimeout(timer)
}
