import { getAdvertisingId, getDeviceUniqueId, initDeviceIdPlugin } from '@/common/phone/deviceIds'
import { isHarmony } from '@/platform/system'
import { useSystemStore } from '@/store/modules/system'
import { inBackground } from './inBackground'

/** Stores the advertising id. If the phone provides none, the stored one is kept. */
async function fetchAdvertisingId(): Promise<void> {
  const ids = await getAdvertisingId()
  if (ids.advertisingId) useSystemStore().setAdvertisingIdAction(ids)
}

/** Reads the device id. It's sent with every request, so this has to be called before the first one. */
export function fetchDeviceId(): void {
  initDeviceIdPlugin()
  inBackground('获取设备标识', async () => {
    const id = await getDeviceUniqueId()
    useSystemStore().setDeviceIdAction(id)
  })
}

export function fetchFirstAdvertisingId(): void {
  if (!isHarmony()) inBackground('获取广告标识', fetchAdvertisingId)
}

/** iOS only provides an advertising id once the user has allowed tracking. It asks them after the start. */
export function fetchIosAdvertisingId(isFirstPass: boolean): void {
  if (isFirstPass) setTimeout(() => inBackground('获取广告标识', fetchAdvertisingId), 1000)
  else if (!useSystemStore().advertisingId) inBackground('获取广告标识', fetchAdvertisingId)
}
