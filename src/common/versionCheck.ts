import { shallowRef } from 'vue'
import { getPackageName, getSystemInfo, isAndroid } from '@/platform/system'
import { toast } from '@/router'
import { useAppStore } from '@/store/modules/app'
import { type AppVersion, queryAppVersion } from './service/appVersion'

/** What the gateway last said of newer versions. Whoever installs one takes its address from here. */
export const newestVersion = shallowRef<AppVersion>()

/** Looks for a newer version, and answers whether a page that offers it is open. There is no such page yet. */
export async function checkUpdate(showNoUpdateToast = false): Promise<boolean> {
  const app = useAppStore()
  try {
    const version = getSystemInfo().appVersion
    app.setAppVersionTb(version)
    const { data } = await queryAppVersion({ packageName: getPackageName(), version, appOsType: isAndroid() ? '0' : '1' })
    newestVersion.value = data
    if (showNoUpdateToast && data?.isForceUpdate !== 1 && data?.isHotFix !== 1) toast('暂无更新!')
  } catch {
    // The request client has told the user.
  }
  app.setIsNeedUpdate(false)
  return false
}
