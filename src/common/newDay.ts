import dayjs from 'dayjs'
import { onShow } from '@/router'

/** For what a page tells of "今日" or "本月": called when the user comes back to the page on another day. */
export function onNewDay(listener: () => unknown): void {
  let day = dayjs()
  onShow(() => {
    if (day.isSame(dayjs(), 'day')) return
    day = dayjs()
    listener()
  })
}
