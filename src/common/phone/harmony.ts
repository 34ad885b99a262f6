import { compareVersions, getSystemInfo, isHarmony } from '@/platform/system'

/**
 * Whether the phone runs HarmonyOS 4 or later, with or without support for Android apps. Links don't open Taobao and
 * Douyin there: those apps read a copied text instead.
 */
export function hasHarmonyRom(): boolean {
  const { romName, romVersion } = getSystemInfo()
  return romName === 'HarmonyOS' && compareVersions(romVersion, '4.0.0') >= 0
}

/**
 * Whether `hasHarmonyRom` is true, or the phone runs any version of HarmonyOS without support for Android apps. The
 * Taobao SDK doesn't work on these phones.
 */
export const isHarmonyPhone = (): boolean => isHarmony() || hasHarmonyRom()
