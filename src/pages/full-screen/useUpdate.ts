import { ref } from 'vue'
import { emptyClipboard } from '@/common/clipboard/copyText'
import { noteInstalled } from '@/common/phone/installedPackage'
import { takeOfferedVersion } from '@/common/phone/versionCheck'
import { installPackage } from '@/platform/apps'
import { type DownloadProgress, download } from '@/platform/files'
import { restartApp } from '@/platform/life'
import { onLoad, toast, usePage } from '@/router'
import { useAppStore } from '@/store/modules/app'
import { useOverlay } from './overlay'

/** Over https, or in development from the sample gateway. */
const isSafeAddress = (address: string): boolean =>
  address.startsWith('https://') || (import.meta.env.DEV && address.startsWith(`${location.origin}/`))

/** Answers the file's path; nothing when the transfer fails in whatever way. */
async function fetchPackage(address: string, onProgress: (progress: DownloadProgress) => void): Promise<string | undefined> {
  if (!isSafeAddress(address)) return
  const { status, path } = await download(address, { onProgress }).catch(() => ({ status: 0, path: '' }))
  return status === 200 ? path : undefined
}

/**
 * What both update pages do. The page can't be left before `allowLeave`. Without a version to install, it closes: what its
 * address says counts for nothing.
 */
export function useUpdate() {
  const page = usePage()
  const version = takeOfferedVersion()
  const progress = ref<DownloadProgress>()

  if (!version) {
    onLoad(() => void page.close())
    return { version, progress, allowLeave() {}, install: async () => {} }
  }

  const allowLeave = page.confirmLeave(() => false)
  useOverlay(emptyClipboard)

  /**
   * Fetches the package and has it installed; `check` answers a hot one's version. Then the app starts anew. After a failure it can
   * be tried again: `onFailure` hears whether the package itself was refused.
   */
  async function install({
    check = async (_path: string): Promise<string | undefined> => undefined,
    onFailure = (_isRefused: boolean): void => {},
  } = {}): Promise<void> {
    if (progress.value) return
    progress.value = { percent: 0, received: 0, expected: 0 }
    const path = await fetchPackage(version?.url ?? '', (now) => {
      progress.value = now
    })
    try {
      if (path !== undefined) {
        const signed = await check(path)
        await installPackage(path)
        noteInstalled(version!, signed)
        useAppStore().setIsNeedUpdate(false)
        return await restartApp()
      }
      toast('更新失败，请重新打开重试', { position: 'bottom' })
    } catch {
      // Told by the system's installer, or a matter between the app and its packages.
    }
    useAppStore().setIsNeedUpdate(false)
    progress.value = undefined
    onFailure(path !== undefined)
  }

  return { version, progress, allowLeave, install }
}
