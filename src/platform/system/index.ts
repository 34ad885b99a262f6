import { inShell } from '../shell'
import { standIns } from '../standIns'

/**
 * What the app, the gateway and web pages know about the phone. Web pages receive the whole object, so the names of
 * its fields mustn't change.
 */
export interface SystemInfo {
  platform: 'ios' | 'android' | 'harmonyos'
  osName: 'ios' | 'android' | 'harmonyos'
  osVersion: string
  /** The manufacturer's version of the system, such as "HarmonyOS" on a phone that runs Android apps. */
  romName: string
  romVersion: string
  brand: string
  deviceBrand: string
  model: string
  deviceModel: string
  appVersion: string
  appVersionCode: number
  app_id: string
  app_name: string
  /** All lengths are in px. */
  statusBarHeight: number
  windowWidth: number
  windowHeight: number
  screenWidth: number
  screenHeight: number
  safeAreaInsets: { top: number; right: number; bottom: number; left: number }
}

/** The information that doesn't change while the app runs. */
export type FixedInfo = Omit<
  SystemInfo,
  'statusBarHeight' | 'windowWidth' | 'windowHeight' | 'screenWidth' | 'screenHeight' | 'safeAreaInsets'
> & {
  /** The package name on Android, the bundle identifier on iOS. */
  packageName: string
  /** The store or channel that an Android package was built for; "ios" on iOS. */
  storeChannel: string
}

const recentVersions = { android: '14', ios: '17.5', harmonyos: '5.0.0' }
const systemNames = { android: 'Android', ios: 'iOS', harmonyos: 'HarmonyOS' }

const browserInfo = (): FixedInfo => {
  const { system, brand, model } = standIns
  const osVersion = standIns.osVersion || recentVersions[system]
  return {
    platform: system,
    osName: system,
    osVersion,
    romName: standIns.romName || systemNames[system],
    romVersion: standIns.romVersion || osVersion,
    brand,
    deviceBrand: brand,
    model,
    deviceModel: model,
    appVersion: standIns.appVersion,
    appVersionCode: 41,
    app_id: 'app.lizhou',
    app_name: '栗舟',
    packageName: 'app.lizhou',
    storeChannel: system === 'ios' ? 'ios' : 'web',
  }
}

let phoneInfo: FixedInfo | undefined
const fixedInfo = (): FixedInfo => phoneInfo ?? browserInfo()

export async function prepareSystem(): Promise<void> {
  if (!inShell()) return
  const { readPhone } = await import('./native')
  phoneInfo = await readPhone()
}

/** Measures the safe areas. Only CSS knows them, so an element gets them as its padding, which is then read. */
const measureSafeArea = (): SystemInfo['safeAreaInsets'] => {
  const probe = document.createElement('div')
  probe.style.cssText =
    'position:fixed;visibility:hidden;padding:env(safe-area-inset-top) env(safe-area-inset-right) env(safe-area-inset-bottom) env(safe-area-inset-left)'
  document.documentElement.append(probe)
  const style = getComputedStyle(probe)
  const px = (text: string): number => Number.parseFloat(text) || 0
  const insets = {
    top: px(style.paddingTop),
    right: px(style.paddingRight),
    bottom: px(style.paddingBottom),
    left: px(style.paddingLeft),
  }
  probe.remove()
  return insets
}

export function getSystemInfo(): SystemInfo {
  const { packageName: _, storeChannel: __, ...fixed } = fixedInfo()
  const safeAreaInsets = measureSafeArea()
  return {
    ...fixed,
    statusBarHeight: safeAreaInsets.top,
    windowWidth: window.innerWidth,
    windowHeight: window.innerHeight,
    screenWidth: screen.width,
    screenHeight: screen.height,
    safeAreaInsets,
  }
}

export const isAndroid = (): boolean => fixedInfo().platform === 'android'
export const isIos = (): boolean => fixedInfo().platform === 'ios'
/**
 * Whether the phone runs HarmonyOS without support for Android apps. With that support it counts as Android, and only
 * `romName` shows the difference.
 */
export const isHarmony = (): boolean => fixedInfo().platform === 'harmonyos'

export const getPackageName = (): string => fixedInfo().packageName
export const getStoreChannel = (): string => fixedInfo().storeChannel

/**
 * Compares versions such as "4.2.0" part by part, and returns 1, 0 or -1. A part that is missing or
 * isn't a number counts as 0.
 */
export function compareVersions(a: string | number, b: string | number): 1 | 0 | -1 {
  const partsOf = (version: string | number) =>
    String(version)
      .split('.')
      .map((part) => Number.parseInt(part, 10) || 0)
  const left = partsOf(a)
  const right = partsOf(b)
  for (let at = 0; at < Math.max(left.length, right.length); at++) {
    const difference = (left[at] ?? 0) - (right[at] ?? 0)
    if (difference) return difference > 0 ? 1 : -1
  }
  return 0
}
