import { settings } from '@/base/settings'
import { post } from './client'

export const smsSendTypes = {
  login: 0,
  alipayBinding: 1,
  mobileBinding: 2,
  mobileChange: 3,
  passwordChange: settings.passwordSmsType,
  accountCancellation: 6,
  giftMoneyRecharge: 7,
  cloudDevicePayment: 8,
}

export interface SmsCodeRequest {
  mobile: string
  /** One of `smsSendTypes`. */
  smsSendType: number
  /** The ticket of a solved captcha. */
  captchaVerifyParam: string
}

export const sendCode = (body: SmsCodeRequest) => post('/api/sms/sendCode', body)

/** A mobile number with the SMS code that was sent to it, and the captcha ticket with which the code was requested. */
export interface SmsProof extends SmsCodeRequest {
  smsCode: string
}
