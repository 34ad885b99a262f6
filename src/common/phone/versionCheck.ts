import { shallowRef } from 'vue'
import { type AppVersion, queryAppVersion } from '@/common/service/appVersion'
import { isOn } from '@/common/settings/remoteSetting'
import { canInstallPackages } from '@/platform/apps'
import { inShell } from '@/platform/shell'
import { getPackageName, getSystemInfo, isAndroid } from '@/platform/system'
import { nav, type PagePath, toast } from '@/router'
import { loginOverlayPages } from '@/router/pageLists'
import { useAppStore } from '@/store/modules/app'
import { wasInstalled } from './installedPackage'

/** The gateway's last response about newer versions. */
export const newestVersion = shallowRef<AppVersion>()

/** The version that an update page was opened for. */
let offer: { version: AppVersion; isTaken: boolean } | undefined
let refusedHotPackage: string | undefined

/**
 * Returns the version to install, once. Only for the update pages: undefined if the page wasn't
 * opened by `checkUpdate`.
 */
export function takeOfferedVersion(): AppVersion | undefined {
  if (!offer || offer.isTaken) return
  offer.isTaken = true
  return offer.version
}

/**
 * Stops offering this hot update until the next start of the app, because installing it failed or the user has
 * postponed it. If the user checks for updates themselves, it is offered again.
 */
export function refuseHotPackage(version: AppVersion): void {
  refusedHotPackage = JSON.stringify(version)
}

const updatePages = {
  full: '/pages/full-screen/update',
  hot: '/pages/full-screen/hot-update',
} as const satisfies Record<string, PagePath>

/** An update page that is still open after a browser reload has no offer and closes itself, so it doesn't count. */
const isUpdatePageOpen = (): boolean =>
  Boolean(offer) && nav.pages().some(({ route }) => Object.values<string>(updatePages).includes(`/${route}`))

async function pageFor(version: AppVersion, isQuiet: boolean): Promise<PagePath | undefined> {
  // A published web version is updated by loading it again.
  if (!inShell() && !import.meta.env.DEV) return
  const isHot = isOn(version.isHotFix)
  const isRefused = isQuiet && refusedHotPackage === JSON.stringify(version)
  // The gateway keeps offering such an update, even as a forced one. Without this check the user
  // could never get into the app.
  if (isHot && (isRefused || wasInstalled(version))) return
  const canInstall = !isHot || (await canInstallPackages())
  // On iOS, forced updates are installed from the app store.
  if (isOn(version.isForceUpdate) && (canInstall || !isAndroid())) return updatePages.full
  return isHot && canInstall ? updatePages.hot : undefined
}

async function lookForUpdate(isQuiet: boolean): Promise<'open' | 'none' | 'not now' | 'failed'> {
  try {
    const wasOpen = isUpdatePageOpen()
    const version = getSystemInfo().appVersion
    useAppStore().setAppVersionTb(version)
    const { data } = await queryAppVersion(
      { packageName: getPackageName(), version, appOsType: isAndroid() ? '0' : '1' },
      { isQuiet },
    )
    newestVersion.value = data
    // This also applies if the user has postponed that update during the request.
    if (wasOpen) return 'open'
    const page = data && (await pageFor(data, isQuiet))
    if (!page) {
      useAppStore().setIsNeedUpdate(false)
      return 'none'
    }
    if (loginOverlayPages.includes(nav.topRoute())) return 'not now'
    useAppStore().setIsNeedUpdate(true)
    offer = { version: data, isTaken: false }
    if ((await nav.push(page, {}, { animation: 'fade-in' })) === 'done') return 'open'
  } catch {
    // If the user asked for the check, the request client has shown a toast.
  }
  useAppStore().setIsNeedUpdate(false)
  return 'failed'
}

let running: ReturnType<typeof lookForUpdate> | undefined
function shareCheck(isQuiet: boolean) {
  running ??= lookForUpdate(isQuiet).finally(() => {
    running = undefined
  })
  return running
}

/**
 * Checks for a newer version, and resolves with whether a page that offers it is open. Never rejects. Simultaneous
 * calls share one check. `isAsked` means that the user has asked for it: then a toast tells them if there is no update.
 */
export async function checkUpdate(isAsked = false): Promise<boolean> {
  const pageKey = nav.topKey()
  const isInBackground = running !== undefined
  let found = await shareCheck(!isAsked)
  // A check in the background shows no errors and offers no postponed update. In these cases, the
  // user's own check follows.
  const mayHideSomething = found === 'failed' || (found === 'none' && refusedHotPackage !== undefined)
  if (isAsked && isInBackground && mayHideSomething) found = await shareCheck(false)
  if (found === 'none' && isAsked && nav.isOpen(pageKey)) toast('暂无更新!')
  return found === 'open'
}
