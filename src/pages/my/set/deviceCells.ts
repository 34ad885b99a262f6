import { computed } from 'vue'
import { CancelledError } from '@/base/handledError'
import { settings } from '@/base/settings'
import { copyText } from '@/common/clipboard/copyText'
import { getAdvertisingId, getDeviceUniqueId, initDeviceIdPlugin } from '@/common/phone/deviceIds'
import { useTapAction } from '@/common/taps/tapAction'
import { whileLoading } from '@/common/taps/whileLoading'
import { toast } from '@/router'
import { useSystemStore } from '@/store/modules/system'

/** The rows with the device ID and the advertising ID. Only test builds show them. */
export function useDeviceCells() {
  const system = useSystemStore()

  async function readIds() {
    initDeviceIdPlugin()
    system.setDeviceIdAction(await getDeviceUniqueId())
    const ids = await getAdvertisingId()
    if (ids.advertisingId) system.setAdvertisingIdAction(ids)
    return ids
  }
  const sync = useTapAction(async () => {
    try {
      const { advertisingId, advertisingType } = await whileLoading(readIds, '同步中')
      toast(advertisingId ? `${advertisingType.toUpperCase() || 'ID'}: ${advertisingId}` : '未获取到广告标识')
    } catch (reason) {
      if (!(reason instanceof CancelledError)) toast('同步失败')
    }
  })

  return computed(() => {
    if (!settings.isTestBuild) return []
    const { deviceId, advertisingId } = system
    const type = system.advertisingType.toUpperCase()
    return [
      { title: '设备', label: deviceId || '点击同步', tap: sync.start },
      {
        title: type || '广告标识',
        label: advertisingId ? `${type} ${advertisingId}`.trim() : '广告标识未获取',
        tap: () => copyText(advertisingId, '广告标识复制成功'),
      },
    ]
  })
}
