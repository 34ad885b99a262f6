import { shallowRef } from 'vue'
import { type AppVersion, queryAppVersion } from '@/common/service/appVersion'
import { isOn } from '@/common/settings/remoteSetting'
import { canInstallPackages } from '@/platform/apps'
import { getPackageName, getSystemInfo, isAndroid } from '@/platform/system'
import { nav, type PagePath, toast } from '@/router'
import { loginOverlayPages } from '@/router/pageLists'
import { useAppStore } from '@/store/modules/app'
import { wasInstalled } from './installedPackage'

/** What the gateway last said of newer versions. */
export const newestVersion = shallowRef<AppVersion>()

/** The version that an update page was opened for. */
let offer: { version: AppVersion; isTaken: boolean } | undefined
let refusedHotPackage: string | undefined

/** For the update pages alone: the version to install. One that wasn't opened by the check gets none. */
export function takeOfferedVersion(): AppVersion | undefined {
  if (!offer || offer.isTaken) return
  offer.isTaken = true
  return offer.version
}

/** It would be refused again, or the user has put it off: until the app's next start it is offered only to who asks for it. */
export function refuseHotPackage(version: AppVersion): void {
  refusedHotPackage = JSON.stringify(version)
}

const updatePages = { full: '/pages/full-screen/update', hot: '/pages/full-screen/hot-update' } as const satisfies Record<string, PagePath>

/** A page that the browser's reload left behind has no offer, and closes by itself. */
const isUpdatePageOpen = (): boolean =>
  Boolean(offer) && nav.pages().some(({ route }) => Object.values<string>(updatePages).includes(`/${route}`))

async function pageFor(version: AppVersion, isQuiet: boolean): Promise<PagePath | undefined> {
  const isHot = isOn(version.isHotFix)
  const isRefused = isQuiet && refusedHotPackage === JSON.stringify(version)
  // The gateway goes on offering it, also to who must update: he would never get into the app.
  if (isHot && (isRefused || wasInstalled(version))) return
  const canInstall = !isHot || (await canInstallPackages())
  // On iOS the store has what is forced.
  if (isOn(version.isForceUpdate) && (canInstall || !isAndroid())) return updatePages.full
  return isHot && canInstall ? updatePages.hot : undefined
}

async function lookForUpdate(isQuiet: boolean): Promise<'open' | 'none' | 'not now' | 'failed'> {
  try {
    const wasOpen = isUpdatePageOpen()
    const version = getSystemInfo().appVersion
    useAppStore().setAppVersionTb(version)
    const { data } = await queryAppVersion({ packageName: getPackageName(), version, appOsType: isAndroid() ? '0' : '1' }, { isQuiet })
    newestVersion.value = data
    // Also one that the user has just put off.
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
    // The request client has told who asked for it.
  }
  useAppStore().setIsNeedUpdate(false)
  return 'failed'
}

let running: ReturnType<typeof lookForUpdate> | undefined

/** Looks for a newer version, and answers whether a page that offers it is open. Never fails; checks at the same time are one. */
export async function checkUpdate(isAsked = false): Promise<boolean> {
  running ??= lookForUpdate(!isAsked).finally(() => {
    running = undefined
  })
  const found = await running
  if (found === 'none' && isAsked) toast('暂无更新!')
  return found === 'open'
}
