import type { AllianceType } from '@/base/platforms'
import { nav } from '@/router'
import type { NavigationOptions } from '@/router/types'

/** Opens the page on which the user authorises a platform. With `backFirst` it replaces the page on top. */
export async function openPlatformAuth(
  platform: AllianceType,
  {
    backFirst = false,
    animationType = 'fade-in',
  }: { backFirst?: boolean; animationType?: NavigationOptions['animation'] } = {},
): Promise<void> {
  if (backFirst && (await nav.back()) !== 'done') return
  await nav.pushOnce('/pages/full-screen/auth', { platform }, { animation: animationType })
}
