import { explain } from '@/router'

/**
 * The answer to something that moves money never came, so it may have been done: `refusalOf(reason)` gives nothing then. Lead the user
 * to where he can see it, then `tellUnknown('支付', '礼金明细')`. He isn't offered a second try.
 */
export const tellUnknown = (what: string, where: string): Promise<boolean> =>
  explain(`网络异常，暂时无法确认${what}是否成功。请在${where}中查看，确认之前请勿重复${what}。`, { title: `${what}结果待确认` })
