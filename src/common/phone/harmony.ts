import { compareVersions, getSystemInfo, isHarmony } from '@/platform/system'

/** HarmonyOS 4 or later, with or without Android apps: Taobao and Douyin open no links there, they want a copied text. */
export function hasHarmonyRom(): boolean {
  const { romName, romVersion } = getSystemInfo()
  return romName === 'HarmonyOS' && compareVersions(romVersion, '4.0.0') >= 0
}

/** The same, and any phone that runs HarmonyOS alone: the Taobao SDK doesn't work there. */
export const isHarmonyPhone = (): boolean => isHarmony() || hasHarmonyRom()
