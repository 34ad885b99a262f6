import dayjs from 'dayjs'
import { onShow } from '@/router'

/**
 * Calls `listener` when the user returns to the page on another day, so that figures for "今日"
 * or "本月" can load again.
 */
export function onNewDay(listener: () => unknown): void {
  let day = dayjs()
  onShow(() => {
    if (day.isSame(dayjs(), 'day')) return
    day = dayjs()
    listener()
  })
}
