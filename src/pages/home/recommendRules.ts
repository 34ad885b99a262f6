import { timeText } from '@/base/times'
import { isOn, readRemoteSetting } from '@/common/settings/remoteSetting'
import { storage } from '@/platform/storage'

export interface ClipboardRecommendConfig {
  show: boolean
  /** The most shows a day. */
  dayCount?: number
  /** The least hours between two shows of a day. */
  intervalHour?: number
  showClose: boolean
  title: string
  /** "{n}" stands for the number of goods. */
  subtitle: string
  buttonText: string
  /** The choice not to be reminded again today; none when empty. */
  dontRemindText: string
}

const textOf = (value: unknown): string => (typeof value === 'string' ? value : '')
const numberOf = (value: unknown): number | undefined => (value === undefined || value === null ? undefined : Number(value))

/** Without a sound setting nothing is recommended. */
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

/** Names a user in the phone's storage. */
export function hashUserId(userId: string): string {
  let hash = 5381
  for (let place = 0; place < userId.length; place++) hash = (Math.imul(hash, 33) + userId.charCodeAt(place)) >>> 0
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
/** Of today; nothing before the first show. */
function readTodaysRecord(userId: string): Partial<ClipboardRecommendRecord> {
  const record: Partial<ClipboardRecommendRecord> = Object(storage.get(showKey(userId)))
  return record.date === getRecommendDay() ? record : {}
}

/** The first show of a day is always allowed, however late the last one was. */
export function canShowClipboardRecommend(userId: string, { dayCount = 6, intervalHour = 4 }: Partial<ClipboardRecommendConfig>): boolean {
  const most = Number.isFinite(dayCount) && dayCount >= 0 ? Math.floor(dayCount) : 6
  const hours = Number.isFinite(intervalHour) && intervalHour > 0 ? intervalHour : 4
  if (!userId || storage.get(disabledKey(userId)) === getRecommendDay()) return false
  const { count = 0, lastShowTime = 0 } = readTodaysRecord(userId)
  return count < most && Date.now() - lastShowTime >= hours * 3_600_000
}

export function countClipboardRecommend(userId: string): void {
  const { count = 0 } = readTodaysRecord(userId)
  storage.set(showKey(userId), { date: getRecommendDay(), count: count + 1, lastShowTime: Date.now() } satisfies ClipboardRecommendRecord)
}

export const disableClipboardRecommendToday = (userId: string): void => storage.set(disabledKey(userId), getRecommendDay())
