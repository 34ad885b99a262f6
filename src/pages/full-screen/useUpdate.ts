import { computed, ref } from 'vue'
import { emptyClipboard } from '@/common/clipboard/copyText'
import { isNewerThanInstalled, noteInstalled } from '@/common/phone/installedPackage'
import { refuseHotPackage, takeOfferedVersion } from '@/common/phone/versionCheck'
import { isOn } from '@/common/settings/remoteSetting'
import { installPackage } from '@/platform/apps'
import { type DownloadProgress, download } from '@/platform/files'
import { readFile } from '@/platform/files/readFile'
import { restartApp } from '@/platform/life'
import { onLoad, toast, usePage } from '@/router'
import { useAppStore } from '@/store/modules/app'
import { signedVersion } from './hotPackage'
import { useOverlay } from './overlay'

/** Over https, or in development from the sample gateway. */
const isSafeAddress = (address: string): boolean =>
  address.startsWith('https://') || (import.meta.env.DEV && address.startsWith(`${location.origin}/`))

/**
 * What both update pages do. The page can't be left before `allowLeave`. Without a version to install, it closes: what its
 * address says counts for nothing. `backEndsIt`: the back key breaks off the download of an update that can be put off.
 */
export function useUpdate({ backEndsIt = false } = {}) {
  const page = usePage()
  const version = takeOfferedVersion()
  const progress = ref<DownloadProgress>()

  if (!version) {
    onLoad(() => void page.close())
    return { version, progress, mayPutOff: computed(() => false), putOff() {}, install: async () => {} }
  }
  const isHot = isOn(version.isHotFix)

  let transfer = new AbortController()
  const isInstalling = ref(false)
  /** The whole app, for one more try: who has cancelled the installer needn't wait again. */
  let fetched: string | undefined
  const mayPutOff = computed(() => !isOn(version.isForce) && !isInstalling.value)
  const allowLeave = page.confirmLeave(() => {
    if (!backEndsIt || !mayPutOff.value) return false
    breakOff()
    return true
  })
  useOverlay(emptyClipboard)

  function breakOff(): void {
    transfer.abort()
    // It would begin again with the next check.
    if (isHot) refuseHotPackage(version!)
    useAppStore().setIsNeedUpdate(false)
  }

  function putOff(): void {
    if (!mayPutOff.value) return
    if (progress.value) breakOff()
    allowLeave()
    setTimeout(() => void page.close(), 200)
  }

  /** Answers the file's path; nothing when the transfer fails in whatever way. */
  async function fetchPackage(address = ''): Promise<string | undefined> {
    if (!isSafeAddress(address)) return
    const onProgress = (now: DownloadProgress) => {
      progress.value = now
    }
    const { status, path } = await download(address, { onProgress, signal: transfer.signal }).catch(() => ({ status: 0, path: '' }))
    return status === 200 ? path : undefined
  }

  /** The system's installer, which refuses what isn't ours, never sees a hot package: it is checked here. Answers its version. */
  async function checkHotPackage(path: string): Promise<string> {
    const signed = await signedVersion(await readFile(path))
    if (isNewerThanInstalled(signed)) return signed
    // One of ours that is no newer than what runs needn't be fetched at each start.
    if (signed) noteInstalled(version!)
    throw new Error('The package is not ours, or not newer')
  }

  /**
   * Fetches the package and has it installed; then the app starts anew. After a failure it can be tried again, but for a hot package
   * that was refused: the page closes then, also on who must update, since none of his tries would let him in. `onFailure`: the
   * transfer has failed.
   */
  async function install(onFailure = () => {}): Promise<void> {
    if (progress.value) return
    progress.value = { percent: 0, received: 0, expected: 0 }
    transfer = new AbortController()
    const { signal } = transfer
    const isSecondTry = fetched !== undefined
    const path = fetched ?? (await fetchPackage(version?.url))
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
      // Told by the system's installer, or a matter between the app and its packages.
    }
    isInstalling.value = false
    useAppStore().setIsNeedUpdate(false)
    progress.value = undefined
    if (path === undefined) return onFailure()
    if (!isHot) {
      // After that the file itself may be at fault.
      fetched = isSecondTry ? undefined : path
      return
    }
    refuseHotPackage(version!)
    void page.close()
  }

  return { version, progress, mayPutOff, putOff, install }
}
