import { shallowRef } from 'vue'
import { type AppVersion, queryAppVersion } from '@/common/service/appVersion'
import { getPackageName, getSystemInfo, isAndroid } from '@/platform/system'
import { nav, type PagePath, toast } from '@/router'
import { loginOverlayPages } from '@/router/pageLists'
import { useAppStore } from '@/store/modules/app'

/** What the gateway last said of newer versions. */
export const newestVersion = shallowRef<AppVersion>()

/** The version that an update page was opened for. */
let offer: { version: AppVersion; isTaken: boolean } | undefined
let isHotPackageRefused = false

/** For the update pages alone: the version to install. One that wasn't opened by the check gets none. */
export function takeOfferedVersion(): AppVersion | undefined {
  if (!offer || offer.isTaken) return
  offer.isTaken = true
  return offer.version
}

/** It would be refused again: until the app's next start no hot update is offered. */
export function refuseHotPackage(): void {
  isHotPackageRefused = true
}

const updatePages = { full: '/pages/full-screen/update', hot: '/pages/full-screen/hot-update' } as const satisfies Record<string, PagePath>

/** A page that the browser's reload left behind has no offer, and closes by itself. */
const isUpdatePageOpen = (): boolean =>
  Boolean(offer) && nav.pages().some(({ route }) => Object.values<string>(updatePages).includes(`/${route}`))

const pageFor = (version?: AppVersion): PagePath | undefined => {
  if (version?.isForceUpdate === 1) return updatePages.full
  return version?.isHotFix === 1 && !isHotPackageRefused ? updatePages.hot : undefined
}

async function lookForUpdate(): Promise<'open' | 'none' | 'not now' | 'failed'> {
  const app = useAppStore()
  try {
    const wasOpen = isUpdatePageOpen()
    const version = getSystemInfo().appVersion
    app.setAppVersionTb(version)
    const { data } = await queryAppVersion({ packageName: getPackageName(), version, appOsType: isAndroid() ? '0' : '1' })
    newestVersion.value = data
    // Also one that the user has just put off.
    if (wasOpen) return 'open'
    const page = pageFor(data)
    if (!page) {
      app.setIsNeedUpdate(false)
      return 'none'
    }
    if (loginOverlayPages.includes(nav.topRoute())) return 'not now'
    app.setIsNeedUpdate(true)
    offer = { version: data, isTaken: false }
    if ((await nav.push(page, {}, { animation: 'fade-in' })) === 'done') return 'open'
  } catch {
    // The request client has told the user.
  }
  app.setIsNeedUpdate(false)
  return 'failed'
}

let running: ReturnType<typeof lookForUpdate> | undefined

/** Looks for a newer version, and answers whether a page that offers it is open. Never fails; checks at the same time are one. */
export async function checkUpdate(showNoUpdateToast = false): Promise<boolean> {
  running ??= lookForUpdate().finally(() => {
    running = undefined
  })
  const found = await running
  if (found === 'none' && showNoUpdateToast) toast('暂无更新!')
  return found === 'open'
}
