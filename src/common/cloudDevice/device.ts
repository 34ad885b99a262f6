import dayjs from 'dayjs'
import { readTime, spanParts, twoDigits } from '@/base/times'
import type { CloudDeviceInfo } from '@/common/service/cloudDevices'
import { toast } from '@/router'
import { useCloudBillStore } from '@/store/modules/cloudBill'
import { useUserStore } from '@/store/modules/user'
import { ensureCloudBillingOnline } from './cloudBillingOnline'

export const isExpired = ({ expiredTime }: Pick<CloudDeviceInfo, 'expiredTime'>): boolean =>
  Boolean(readTime(expiredTime)?.isBefore(dayjs()))

/** The number of whole days until the device expires. */
export const daysLeft = ({ expiredTime }: Pick<CloudDeviceInfo, 'expiredTime'>): number =>
  Math.max(readTime(expiredTime)?.diff(dayjs(), 'day') ?? 0, 0)

/**
 * Whether the device can post: its WeChat is online and the user has authorised all platforms, so that posts contain
 * their own links. If not, the user is led to what is missing.
 */
export const ensureReadyToPost = async (): Promise<boolean> =>
  (await ensureCloudBillingOnline()) && useUserStore().ensureAllPlatformsAuthorised()

/**
 * Returns true while the WeChat account has been online for less than 24 hours, and shows how long the user has to
 * wait. WeChat closes accounts that post on their first day.
 */
export function warnIfTooEarlyToPost(): boolean {
  const wait = useCloudBillStore().postsFrom - Date.now()
  if (wait <= 0) return false
  toast(`发单前需满足微信在线24小时。请${waitText(wait)}后再试`)
  return true
}

/** "23时00分05秒" */
export function waitText(ms: number): string {
  const { allHours, minutes, seconds } = spanParts(ms)
  return `${twoDigits(allHours)}时${twoDigits(minutes)}分${twoDigits(seconds)}秒`
}
