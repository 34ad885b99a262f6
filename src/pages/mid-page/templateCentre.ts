import dayjs from 'dayjs'
import { readTime, timeText } from '@/base/times'

const colours = [
  ['#4db8ef', '#8fd0f4', '#e4f5fc'],
  ['#2ec4a8', '#7edec8', '#e3f8f2'],
  ['#ff8a3d', '#ffb06a', '#ffe8cc'],
  ['#a078f0', '#c4a8f8', '#ece4ff'],
  ['#ff6b9d', '#ff9fbc', '#ffe0ea'],
] as const

/** Returns the title and the colours of a template's card. The colours depend on the template's place in the list. */
export function getVenueVisual(item: { title?: string; name?: string }, index = 0) {
  const [from, over, to] = colours[index % colours.length]!
  return {
    titleName: (item.title || item.name || '').trim(),
    gradient: `linear-gradient(168deg, ${from} 0%, ${over} 46%, ${to} 100%)`,
  }
}

/** Returns a time such as "09:05" for a page that was saved today, otherwise a date such as "05-19". */
export const savedTime = (value: unknown): string =>
  timeText(value, readTime(value)?.isSame(dayjs(), 'day') ? 'HH:mm' : 'MM-DD')
