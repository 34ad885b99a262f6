import { onScopeDispose } from 'vue'
import { nav } from '@/router'
import { keepLoginTicket } from './loginSms'

/** The form that needs a captcha. The captcha page gets it as `from`. */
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
  /** Stored here instead of in the captcha page's query, because that appears in the browser's history. */
  mobile?: string
  settle: (ticket?: string) => void
}

/** The call that has opened the captcha page. Undefined once its component has been unmounted. */
let opener: Opener | undefined
/** The last call that has opened the captcha page. It is kept after its component has been unmounted. */
let lastOpener: Opener | undefined

const settle = (ticket?: string): void => {
  const waiting = opener
  opener = undefined
  waiting?.settle(ticket)
}

/**
 * Lets the user pass a captcha: `const passCaptcha = useCaptcha('ljAlipayWithdraw')` in a component's setup, then
 * `const ticket = await passCaptcha()`. The ticket is undefined if the user gives up. Once the component has been
 * unmounted, the promise never settles.
 */
export function useCaptcha(from: CaptchaKey): (mobile?: string) => Promise<string | undefined> {
  let ownOpener: Opener | undefined
  onScopeDispose(() => {
    if (opener === ownOpener) opener = undefined
  })
  return (mobile) =>
    new Promise((resolve) => {
      settle()
      const newOpener = { from, mobile, settle: resolve }
      ownOpener = newOpener
      opener = newOpener
      lastOpener = newOpener
      void nav.pushOnce('/pages/verification-code/index', { from }, { animation: 'fade-in' }).then((result) => {
        if (result !== 'done' && opener === newOpener) settle()
      })
    })
}

/**
 * Called by the captcha page to pass on its ticket. If the login page has been closed meanwhile, the ticket is
 * saved for a few minutes.
 */
export function handOverTicket(from: string, ticket: string): void {
  if (opener?.from === from) settle(ticket)
  else if (from === 'mobile' && lastOpener?.from === from && lastOpener.mobile)
    keepLoginTicket(lastOpener.mobile, ticket)
}

/** Called by the captcha page if the user gives up. */
export const giveUpCaptcha = (from: string): void => {
  if (opener?.from === from) settle()
}
