import { reactive } from 'vue'
import { mobileProblem } from '@/base/mobileNumber'
import { refuse, useTapAction } from '@/common/taps/tapAction'

/** The fields of a login request. A password is also sent as `smsCode`. */
export interface MobileForm {
  mobile: string
  smsCode: string
  smsSendType: number
  captchaVerifyParam: string
}

/**
 * A form for the login by mobile number. `submit.start()` sends it, or shows a toast that says what is wrong with it.
 */
export function useMobileForm(send: (form: MobileForm) => Promise<unknown>, initialMobile = '') {
  const form = reactive<MobileForm>({ mobile: initialMobile, smsCode: '', smsSendType: 0, captchaVerifyParam: '' })
  const submit = useTapAction(async () => {
    const problem = mobileProblem(form.mobile) ?? (form.smsCode ? undefined : '请填写验证码')
    if (problem) return refuse(problem)
    await send({ ...form })
  })
  return { form, submit }
}
