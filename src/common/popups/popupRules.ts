import { readTime, timeText } from '@/base/times'
import { type PopupAdConfig, saveAdPop } from '@/common/service/popups'
import { storage } from '@/platform/storage'
import { useUserStore } from '@/store/modules/user'

/** Whether the popup may show at this time. In a daily window, the last hour counts in full. */
export function isInPopupTimeWindow({
  timeMode,
  fixStartTime,
  fixEndTime,
  startTime,
  endTime,
}: PopupAdConfig): boolean {
  const now = new Date()
  if (Number(timeMode) === 1) return now.getHours() >= startTime! && now.getHours() <= endTime!
  const start = readTime(fixStartTime)
  const end = readTime(fixEndTime)
  if (String(timeMode) !== '0' || !start || !end) return false
  return now.getTime() >= start.valueOf() && now.getTime() <= end.valueOf()
}

/** For these popups the phone counts how often they were shown today. For all others the gateway does. */
const isCountedHere = ({ showAudienceType }: PopupAdConfig): boolean => Number(showAudienceType) === 4

type DayCounters = Record<string, { remainingCount: number; updateTime?: unknown } | undefined>
const dayCounters = (): DayCounters => Object(storage.get('popup_cache'))
const getPopupDay = (): string => timeText(Date.now(), 'YYYY-MM-DD')
const dayCounterKey = ({ id }: PopupAdConfig): string => `${id}_${getPopupDay()}`

/** Resets a popup's counter every day, and when operators have changed the popup. */
export function syncDayCounters(configs: readonly PopupAdConfig[]): void {
  const today = Object.entries(dayCounters()).filter(([key]) => key.endsWith(`_${getPopupDay()}`))
  const counters: DayCounters = Object.fromEntries(today)
  for (const config of configs.filter(isCountedHere)) {
    const { showCount = 0, updateTime } = config
    const key = dayCounterKey(config)
    const counter = counters[key]
    if (!counter || counter.updateTime !== updateTime) counters[key] = { remainingCount: Number(showCount), updateTime }
  }
  storage.set('popup_cache', counters)
}

export function getRemainingShowCount(config: PopupAdConfig): number {
  if (!isCountedHere(config)) return config.showCount ?? 0
  return dayCounters()[dayCounterKey(config)]?.remainingCount ?? 0
}

export function consumePopupCount(config: PopupAdConfig): void {
  if (!isCountedHere(config)) {
    saveAdPop({ id: config.id }).catch(() => {})
    return
  }
  const counters = dayCounters()
  const counter = counters[dayCounterKey(config)]
  if (!counter) return
  counter.remainingCount -= 1
  storage.set('popup_cache', counters)
}

const dismissed = (): Record<string, unknown> => Object(storage.get('popup_dismissed'))
const dismissalKey = ({ id }: PopupAdConfig): string => `${id}_${useUserStore().userInfo.userId || 'guest'}`

/** Remembers that this user never wants to see the popup again. */
export const dismissPopupForever = (config: PopupAdConfig): void =>
  storage.set('popup_dismissed', { ...dismissed(), [dismissalKey(config)]: { dismissTime: Date.now() } })

export const isPopupDismissed = (config: PopupAdConfig): boolean => dismissalKey(config) in dismissed()
