import dayjs from 'dayjs'
import { readTime, spanParts, twoDigits } from '@/base/times'
import type { CloudDeviceInfo } from '@/common/service/cloudDevices'
import { toast } from '@/router'
import { useCloudBillStore } from '@/store/modules/cloudBill'
import { useUserStore } from '@/store/modules/user'

export const isExpired = ({ expiredTime }: Pick<CloudDeviceInfo, 'expiredTime'>): boolean =>
  Boolean(readTime(expiredTime)?.isBefore(dayjs()))

/** Whole days until it ends. */
export const daysLeft = ({ expiredTime }: Pick<CloudDeviceInfo, 'expiredTime'>): number =>
  Math.max(readTime(expiredTime)?.diff(dayjs(), 'day') ?? 0, 0)

/** The device posts with the user's own links, so he needs them everywhere. Where one lacks, the page for it has opened. */
export const hasAllPlatforms = (): boolean => {
  const user = useUserStore()
  return ['TAOBAO', 'PDD', 'VIP', 'JD'].every((platform) => user.isAuth(platform))
}

/** WeChat closes accounts that post on their first day. Until then the user is told how long he has to wait, and the answer is true. */
export function isTooEarlyToPost(): boolean {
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
