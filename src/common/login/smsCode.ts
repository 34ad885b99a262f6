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
  /** The number is the account's own, not typed by the user: it isn't checked. */
  ownMobile?: boolean
  /** What else has to be put right before a code can be sent, in words for the user. */
  problem?: string
  /** What the gateway wants to know besides, such as the `accessToken` of an unfinished login. */
  fields?: object
  /** For the login page: its mobile, its countdown and a captcha's ticket that came too late outlive the visit. */
  keep?: boolean
}

/** Sends SMS codes: `ask.start()` checks the number, lets the user pass the captcha and sends the code. Options are read at each use. */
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
  /** The ticket of the last captcha; the form that the code is for sends it along. */
  const ticket = ref('')

  async function send(passed: string): Promise<void> {
    const { purpose, mobile, fields, keep } = options()
    ticket.value = passed
    // Else it would show on the captcha page, which is still closing.
    await nav.settled()
    const loading = showLoading('正在获取验证码', { back: 'stays' })
    try {
      await loading.until(sendCode({ ...fields, mobile, smsSendType: smsTypeOf[purpose], captchaVerifyParam: passed }))
    } catch {
      // The request client has told the user why.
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

  const ask = useTapAction(async () => {
    const { mobile, ownMobile, keep, problem = ownMobile ? undefined : mobileProblem(mobile) } = options()
    if (ownMobile && !mobile) return refuse('请先绑定手机号')
    if (problem) return refuse(problem)
    if (secondsLeft.value) return
    if (keep) saveLoginMobile(mobile)
    const passed = await passCaptcha(keep ? mobile : undefined)
    if (passed) await send(passed)
  })

  function resume() {
    const kept = takeLoginTicket(options().mobile)
    if (kept) void send(kept)
  }
  if (options().keep) {
    onMounted(resume)
    onShow(resume)
  }

  return { ask, secondsLeft, ticket }
}
