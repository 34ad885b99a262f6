/** Times without a zone are the phone's own. */
const readTime = (time: string | number): Date =>
  new Date(typeof time === 'number' || time.includes('T') ? time : time.trim().replaceAll('-', '/'))

const two = (count: number) => String(count).padStart(2, '0')

/** "01月31日 08:00:00"; what is no time stays as it was sent. */
function dayAndTime(time: string | number = ''): string {
  const date = readTime(time)
  if (Number.isNaN(date.getTime())) return String(time)
  const clock = [date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')
  return `${two(date.getMonth() + 1)}月${two(date.getDate())}日 ${clock}`
}

export const timeSpan = (start?: string | number, end?: string | number): string => `${dayAndTime(start)}~${dayAndTime(end)}`

/** Whether operators show the switch for the super red packet: a plain yes, or one for a span of time. */
export function isSuperPkgSwitchShown(setting: unknown): boolean {
  if (typeof setting === 'boolean') return setting
  const { show, beginDate, endDate } = Object(setting)
  if (show !== true && show !== 'true') return false
  const now = Date.now()
  return (!beginDate || readTime(String(beginDate)).getTime() <= now) && (!endDate || readTime(String(endDate)).getTime() >= now)
}
