import dayjs from 'dayjs'

const format = 'YYYY-MM-DD HH:mm:ss'

/** Returns a time in the past, in the gateway's format: `ago({ days: 2, hours: 3 })`. */
export const ago = ({ days = 0, hours = 0, minutes = 0 }): string =>
  dayjs().subtract(days, 'day').subtract(hours, 'hour').subtract(minutes, 'minute').format(format)

export const ahead = ({ days = 0, hours = 0 }): string => ago({ days: -days, hours: -hours })
