import { computed, ref } from 'vue'
import { emptyClipboard } from '@/common/clipboard/copyText'
import { isNewerThanInstalled, noteInstalled } from '@/common/phone/installedPackage'
import { refuseHotPackage, takeOfferedVersion } from '@/common/phone/versionCheck'
import { isOn } from '@/common/settings/remoteSetting'
import { installPackage } from '@/platform/apps'
import { type DownloadProgress, download } from '@/platform/files'
import { readFile } from '@/platform/files/readFile'
import { restartApp } from '@/platform/lifecycle'
import { onLoad, toast, usePage } from '@/router'
import { useAppStore } from '@/store/modules/app'
import { signedVersion } from './hotPackage'
import { useOverlay } from './overlay'

/** Packages are only downloaded over https, or in development from the sample gateway. */
const isSafeAddress = (address: string): boolean =>
  address.startsWith('https://') || (import.meta.env.DEV && address.startsWith(`${location.origin}/`))

/**
 * The logic that both update pages share. The user can't leave the page before `allowLeave` is called. The page closes
 * at once if the update check hasn't offered a version, whatever the page's query says. With `backCancelsDownload`, the
 * back key cancels the download of an optional update.
 */
export function useUpdate({ backCancelsDownload = false } = {}) {
  const page = usePage()
  const version = takeOfferedVersion()
  const progress = ref<DownloadProgress>()

  if (!version) {
    onLoad(() => void page.close())
    return { version, progress, canPostpone: computed(() => false), postpone() {}, install: async () => {} }
  }
  const isHot = isOn(version.isHotFix)

  let transfer = new AbortController()
  const isInstalling = ref(false)
  /**
   * The downloaded file of a full update. It is used for one more try, so that a user who cancelled the
   * installer needn't wait again.
   */
  let downloadedFile: string | undefined
  const canPostpone = computed(() => !isOn(version.isForce) && !isInstalling.value)
  const allowLeave = page.confirmLeave(() => {
    if (!backCancelsDownload || !canPostpone.value) return false
    cancelDownload()
    return true
  })
  useOverlay(emptyClipboard)

  function cancelDownload(): void {
    transfer.abort()
    // Otherwise the next update check would start the download again.
    if (isHot) refuseHotPackage(version!)
    useAppStore().setIsNeedUpdate(false)
  }

  function postpone(): void {
    if (!canPostpone.value) return
    if (progress.value) cancelDownload()
    allowLeave()
    setTimeout(() => void page.close(), 200)
  }

  /** Resolves with the file's path, or with undefined if the download fails. */
  async function fetchPackage(address = ''): Promise<string | undefined> {
    if (!isSafeAddress(address)) return
    const onProgress = (now: DownloadProgress) => {
      progress.value = now
    }
    const { status, path } = await download(address, { onProgress, signal: transfer.signal }).catch(() => ({
      status: 0,
      path: '',
    }))
    return status === 200 ? path : undefined
  }

  /**
   * Resolves with the version of a hot package, and rejects if the package isn't ours or isn't newer. The system's
   * installer, which refuses packages that aren't ours, is only used for full updates.
   */
  async function checkHotPackage(path: string): Promise<string> {
    const signed = await signedVersion(await readFile(path))
    if (isNewerThanInstalled(signed)) return signed
    // The package is ours, but not newer than the running version. This keeps it from being downloaded at each start.
    if (signed) noteInstalled(version!)
    throw new Error('The package is not ours, or not newer')
  }

  /**
   * Downloads and installs the package, then restarts the app. After a failure the user can try again. Only after a
   * refused hot package the page closes, even if the update is forced, because no further try could succeed.
   * `onFailure` runs if the download has failed.
   */
  async function install(onFailure = () => {}): Promise<void> {
    if (progress.value) return
    progress.value = { percent: 0, received: 0, expected: 0 }
    transfer = new AbortController()
    const { signal } = transfer
    const isSecondTry = downloadedFile !== undefined
    const path = downloadedFile ?? (await fetchPackage(version?.url))
    if (signal.aborted) return
    try {
      if (path !== undefined) {
        const signed = isHot ? await checkHotPackage(path) : undefined
        if (signal.aborted) return
        isInstalling.value = true
        await installPackage(path, isHot ? 'hot' : 'whole app')
        if (isHot) noteInstalled(version!, signed)
        useAppStore().setIsNeedUpdate(false)
        return await restartApp()
      }
      toast('更新失败，请重新打开重试', { position: 'bottom' })
    } catch {
      // No toast is needed: the system's installer has shown the failure, or a hot package was refused,
      // which the user can't change.
    }
    isInstalling.value = false
    useAppStore().setIsNeedUpdate(false)
    progress.value = undefined
    if (path === undefined) return onFailure()
    if (!isHot) {
      // After a second failure the file itself may be broken, so it is downloaded again.
      downloadedFile = isSecondTry ? undefined : path
      return
    }
    refuseHotPackage(version!)
    void page.close()
  }

  return { version, progress, canPostpone, postpone, install }
}
