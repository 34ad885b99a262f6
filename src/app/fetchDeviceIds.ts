import { getAdvertisingId, getDeviceUniqueId, initDeviceIdPlugin } from '@/common/phone/deviceIds'
import { isHarmony } from '@/platform/system'
import { useSystemStore } from '@/store/modules/system'
import { inBackground } from './inBackground'

/** An empty answer leaves the id that is stored. */
async function fetchAdvertisingId(): Promise<void> {
  const ids = await getAdvertisingId()
  if (ids.advertisingId) useSystemStore().setAdvertisingIdAction(ids)
}

/** Goes out with every request, so it is asked for before the first one. */
export function fetchDeviceId(): void {
  initDeviceIdPlugin()
  inBackground(
    '获取设备标识',
    getDeviceUniqueId().then((id) => useSystemStore().setDeviceIdAction(id)),
  )
}

export function fetchFirstAdvertisingId(): void {
  if (!isHarmony()) inBackground('获取广告标识', fetchAdvertisingId())
}

/** iOS has an advertising id only once the user has allowed tracking, which they are asked after the start. */
export function fetchIosAdvertisingId(isFirstPass: boolean): void {
  if (isFirstPass) setTimeout(() => inBackground('获取广告标识', fetchAdvertisingId()), 1000)
  else if (!useSystemStore().advertisingId) inBackground('获取广告标识', fetchAdvertisingId())
}
