import { ref } from 'vue'
import { takeOfferedVersion } from '@/common/phone/versionCheck'
import { popupLock } from '@/common/popups'
import { installPackage } from '@/platform/apps'
import { writeClipboard } from '@/platform/clipboard'
import { type DownloadProgress, download } from '@/platform/files'
import { restartApp } from '@/platform/life'
import { onHide, onLoad, onShow, onUnload, toast, usePage } from '@/router'
import { useAppStore } from '@/store/modules/app'

/** Over https, or in development from the sample gateway. */
export const isSafeAddress = (address = ''): boolean =>
  address.startsWith('https://') || (import.meta.env.DEV && address.startsWith(`${location.origin}/`))

/** Answers the file's path; nothing when the transfer fails in whatever way. */
async function fetchPackage(address: string, onProgress: (progress: DownloadProgress) => void): Promise<string | undefined> {
  try {
    if (!isSafeAddress(address)) return
    const { status, path } = await download(address, { onProgress })
    return status === 200 ? path : undefined
  } catch {
    return
  }
}

/**
 * What both update pages do. The page can't be left before `allowLeave`. Without a version to install, it closes: what its
 * address says counts for nothing.
 */
export function useUpdate() {
  const page = usePage()
  const version = takeOfferedVersion()
  const progress = ref<DownloadProgress>()
  const lock = popupLock()

  if (!version) {
    onLoad(() => void page.close())
    return { version, progress, allowLeave() {}, install: async () => {} }
  }

  const allowLeave = page.confirmLeave(() => false)
  function leave() {
    lock.release()
    writeClipboard('').catch(() => {})
  }
  onLoad(lock.take)
  onShow(lock.take)
  onHide(leave)
  onUnload(leave)

  /** Fetches the package and has it installed, unless `check` fails. Then the app starts anew. */
  async function install({ check = async (_path: string) => {}, onRefused = () => {} } = {}): Promise<void> {
    if (progress.value) return
    progress.value = { percent: 0, received: 0, expected: 0 }
    const path = await fetchPackage(version?.url ?? '', (now) => {
      progress.value = now
    })
    if (path === undefined) {
      useAppStore().setIsNeedUpdate(false)
      return toast('更新失败，请重新打开重试', { position: 'bottom' })
    }
    try {
      await check(path)
      await installPackage(path)
    } catch {
      useAppStore().setIsNeedUpdate(false)
      return onRefused()
    }
    useAppStore().setIsNeedUpdate(false)
    await restartApp()
  }

  return { version, progress, allowLeave, install }
}
