import { reactive } from 'vue'
import { mobileProblem } from '@/base/mobileNumber'
import { refuse, useTapAction } from '@/common/taps/tapAction'

/** As the gateway takes it; a password goes as `smsCode` too. */
export interface MobileForm {
  mobile: string
  smsCode: string
  smsSendType: number
  captchaVerifyParam: string
}

/** A login by mobile: `submit.start()` tells the user what is wrong with the form, or sends it. */
export function useMobileForm(send: (form: MobileForm) => Promise<unknown>, initialMobile = '') {
  const form = reactive<MobileForm>({ mobile: initialMobile, smsCode: '', smsSendType: 0, captchaVerifyParam: '' })
  const submit = useTapAction(async () => {
    const problem = mobileProblem(form.mobile) ?? (form.smsCode ? undefined : '请填写验证码')
    if (problem) return refuse(problem)
    await send({ ...form })
  })
  return { form, submit }
}
