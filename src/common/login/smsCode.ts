import { useIntervalFn } from '@vueuse/core'
import { computed, onMounted, ref } from 'vue'
import { mobileProblem } from '@/base/mobileNumber'
import { sendCode, smsSendTypes } from '@/common/service/sms'
import { refuse, useTapAction } from '@/common/taps/tapAction'
import { nav, onShow, showLoading, toast } from '@/router'
import { type CaptchaKey, useCaptcha } from './captcha'
import { keepSmsPause, saveLoginMobile, smsPause, smsPauseEnd, takeLoginTicket } from './loginSms'

/** What an SMS code is for. */
export type SmsPurpose = Exclude<CaptchaKey, 'ljAlipayWithdraw'>

export const smsTypeOf: Record<SmsPurpose, number> = {
  mobile: smsSendTypes.login,
  bindMobile: smsSendTypes.mobileBinding,
  bindZfb: smsSendTypes.alipayBinding,
  editMobileOne: smsSendTypes.mobileChange,
  editMobileTwo: smsSendTypes.mobileChange,
  editPwd: smsSendTypes.passwordChange,
  editPayPwd: smsSendTypes.passwordChange,
  cancelAccountValidate: smsSendTypes.accountCancellation,
  ljRechargeConfirm: smsSendTypes.giftMoneyRecharge,
  vovDeviceOrderPay: smsSendTypes.cloudDevicePayment,
}

export interface SmsCodeOptions {
  purpose: SmsPurpose
  mobile: string
  /** `mobile` belongs to the account and wasn't typed by the user, so it isn't validated. */
  ownMobile?: boolean
  /** A message for the user if they have to correct something else before a code can be sent. */
  problem?: string
  /** Additional fields for the request, such as the `accessToken` of an unfinished login. */
  fields?: object
  /**
   * For the login page: saves the mobile number, the countdown and a captcha ticket that arrives after
   * the page has been closed.
   */
  keep?: boolean
}

/**
 * Sends SMS codes: `requestCode.start()` validates the number, opens the captcha and sends the code.
 * `options` is called at each use.
 */
export function useSmsCode(options: () => SmsCodeOptions) {
  const passCaptcha = useCaptcha(options().purpose)
  const now = ref(Date.now())
  useIntervalFn(() => {
    now.value = Date.now()
  }, 250)
  const ownPauseEnd = ref(0)
  const secondsLeft = computed(() => {
    const { keep, mobile } = options()
    const left = (keep ? smsPauseEnd(mobile) : ownPauseEnd.value) - now.value
    return Math.max(0, Math.ceil(left / 1000))
  })
  /** The ticket of the last captcha. The form must send it together with the code. */
  const ticket = ref('')

  async function send(newTicket: string): Promise<void> {
    const { purpose, mobile, fields, keep } = options()
    ticket.value = newTicket
    // Otherwise the loading overlay would show on the captcha page, which is still closing.
    await nav.settled()
    const loading = showLoading('正在获取验证码', { back: 'stays' })
    try {
      await loading.until(
        sendCode({ ...fields, mobile, smsSendType: smsTypeOf[purpose], captchaVerifyParam: newTicket }),
      )
    } catch {
      // The request client has already shown a toast.
      return
    } finally {
      loading.hide()
    }
    toast('验证码已发送')
    now.value = Date.now()
    const end = now.value + smsPause
    if (keep) keepSmsPause(mobile, end)
    else ownPauseEnd.value = end
  }

  const requestCode = useTapAction(async () => {
    const { mobile, ownMobile, keep, problem: otherProblem } = options()
    if (ownMobile && !mobile) return refuse('请先绑定手机号')
    const problem = otherProblem ?? (ownMobile ? undefined : mobileProblem(mobile))
    if (problem) return refuse(problem)
    if (secondsLeft.value) return
    if (keep) saveLoginMobile(mobile)
    const newTicket = await passCaptcha(keep ? mobile : undefined)
    if (newTicket) await send(newTicket)
  })

  function resume() {
    const savedTicket = takeLoginTicket(options().mobile)
    if (savedTicket) void send(savedTicket)
  }
  if (options().keep) {
    onMounted(resume)
    onShow(resume)
  }

  return { requestCode, secondsLeft, ticket }
}
