import { timeText } from '@/base/times'
import { isOn, readRemoteSetting } from '@/common/settings/remoteSetting'
import { storage } from '@/platform/storage'

export interface ClipboardRecommendConfig {
  show: boolean
  /** How often the popup may show per day. */
  dayCount?: number
  /** The minimum number of hours between two shows on the same day. */
  intervalHour?: number
  showClose: boolean
  title: string
  /** "{n}" is replaced by the number of goods. */
  subtitle: string
  buttonText: string
  /** The label of the checkbox that hides the popup for the rest of the day. If it is empty, there is no checkbox. */
  dontRemindText: string
}

const textOf = (value: unknown): string => (typeof value === 'string' ? value : '')
const numberOf = (value: unknown): number | undefined =>
  value === undefined || value === null ? undefined : Number(value)

/** Reads the operators' setting. If it is missing or invalid, nothing is recommended. */
export async function loadClipboardRecommendConfig(): Promise<ClipboardRecommendConfig> {
  const sent = await readRemoteSetting<Record<string, unknown>>('app.shear.plate.config', {}, { hasStatus: true })
  return {
    show: isOn(sent.show),
    dayCount: numberOf(sent.dayCount),
    intervalHour: numberOf(sent.intervalHour),
    showClose: isOn(sent.showClose),
    title: textOf(sent.title),
    subtitle: textOf(sent.subtitle),
    buttonText: textOf(sent.buttonText),
    dontRemindText: isOn(sent.showDontRemind) ? textOf(sent.dontRemindText) : '',
  }
}

/** Turns a user id into a part of storage keys. */
export function hashUserId(userId: string): string {
  let hash = 5381
  for (let index = 0; index < userId.length; index++) hash = (Math.imul(hash, 33) + userId.charCodeAt(index)) >>> 0
  return hash.toString(16).padStart(8, '0')
}
const showKey = (userId: string): string => `clipboard_recommend_show_${hashUserId(userId)}`
const disabledKey = (userId: string): string => `clipboard_recommend_disabled_${hashUserId(userId)}`

const getRecommendDay = (): string => timeText(Date.now(), 'YYYY-MM-DD')

interface ClipboardRecommendRecord {
  date: string
  count: number
  lastShowTime: number
}
/** Returns today's record, which is empty before the first show of the day. */
function readTodaysRecord(userId: string): Partial<ClipboardRecommendRecord> {
  const record: Partial<ClipboardRecommendRecord> = Object(storage.get(showKey(userId)))
  return record.date === getRecommendDay() ? record : {}
}

/**
 * The minimum time between two shows doesn't apply to the first show of a day, even if the last one
 * was just before midnight.
 */
export function canShowClipboardRecommend(
  userId: string,
  { dayCount = 6, intervalHour = 4 }: Partial<ClipboardRecommendConfig>,
): boolean {
  const most = Number.isFinite(dayCount) && dayCount >= 0 ? Math.floor(dayCount) : 6
  const hours = Number.isFinite(intervalHour) && intervalHour > 0 ? intervalHour : 4
  if (!userId || storage.get(disabledKey(userId)) === getRecommendDay()) return false
  const { count = 0, lastShowTime = 0 } = readTodaysRecord(userId)
  return count < most && Date.now() - lastShowTime >= hours * 3_600_000
}

export function countClipboardRecommend(userId: string): void {
  const { count = 0 } = readTodaysRecord(userId)
  storage.set(showKey(userId), {
    date: getRecommendDay(),
    count: count + 1,
    lastShowTime: Date.now(),
  } satisfies ClipboardRecommendRecord)
}

export const disableClipboardRecommendToday = (userId: string): void =>
  storage.set(disabledKey(userId), getRecommendDay())
