import { onScopeDispose } from 'vue'
import { pushOnce } from '@/router/pushOnce'
import { keepLoginTicket } from './loginSms'

/** Who asks for a captcha, as the captcha page's `from`. */
export type CaptchaKey =
  | 'mobile'
  | 'bindMobile'
  | 'bindZfb'
  | 'editMobileOne'
  | 'editMobileTwo'
  | 'editPwd'
  | 'editPayPwd'
  | 'cancelAccountValidate'
  | 'ljRechargeConfirm'
  | 'vovDeviceOrderPay'
  | 'ljAlipayWithdraw'

interface Opener {
  from: CaptchaKey
  /** Only here: the page's query stands in the browser's history. */
  mobile?: string
  settle: (ticket?: string) => void
}

/** The one that opened the captcha page, as long as its component lives. */
let opener: Opener | undefined
/** What it asked for outlives it. */
let last: Opener | undefined

const settle = (ticket?: string): void => {
  const waiting = opener
  opener = undefined
  waiting?.settle(ticket)
}

/**
 * Lets the user pass a captcha: `const passCaptcha = useCaptcha('ljAlipayWithdraw')` in a component's setup, then
 * `const ticket = await passCaptcha()`. Without a ticket the user gave up. An answer after the component has gone never comes.
 */
export function useCaptcha(from: CaptchaKey): (mobile?: string) => Promise<string | undefined> {
  let mine: Opener | undefined
  onScopeDispose(() => {
    if (opener === mine) opener = undefined
  })
  return (mobile) =>
    new Promise((resolve) => {
      settle()
      const asking = { from, mobile, settle: resolve }
      opener = mine = last = asking
      void pushOnce('/pages/verification-code/index', { from }, { animation: 'fade-in' }).then((result) => {
        if (result !== 'done' && opener === asking) settle()
      })
    })
}

/** For the captcha page: hands a ticket to its opener. One for a login that nobody waits for any more is kept for a while. */
export function handOverTicket(from: string, ticket: string): void {
  if (opener?.from === from) settle(ticket)
  else if (from === 'mobile' && last?.from === from && last.mobile) keepLoginTicket(last.mobile, ticket)
}

/** For the captcha page: the user gave up. */
export const giveUpCaptcha = (from: string): void => {
  if (opener?.from === from) settle()
}
