import { post } from './client'

export const smsSendTypes = {
  login: 0,
  alipayBinding: 1,
  mobileBinding: 2,
  mobileChange: 3,
  accountCancellation: 6,
  giftMoneyRecharge: 7,
  cloudDevicePayment: 8,
} as const

export interface SmsCodeRequest {
  mobile: string
  smsSendType: (typeof smsSendTypes)[keyof typeof smsSendTypes]
  /** The ticket of a solved captcha. */
  captchaVerifyParam: string
}

export const sendCode = (body: SmsCodeRequest) => post('/api/sms/sendCode', body)
